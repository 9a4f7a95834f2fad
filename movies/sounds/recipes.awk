# Reads the sound tables (*.def) and the recipes (*.recipes), writes a call of add_sound() for each recipe.

function finish(    colon, head, words, count, i, family, loops, how, name) {
    if (line == "") return
    if (line ~ /^@/) {
        name = line
        sub(/ *=.*/, "", name)
        sub(/^[^=]*= */, "", line)
        meaning[name] = expand(line)
        return
    }
    colon = index(line, ":")
    head = substr(line, 1, colon - 1)
    how = expand(substr(line, colon + 1))
    count = split(head, words, " ")
    family = "music"
    i = 2
    if (words[2] ~ /^(voice|effect|screen|ambience)$/) {
        family = words[2]
        i = 3
    }
    loops = ""
    for (head = ""; i <= count; i++) {
        head = head " " words[i]
        if (words[i] in looping) loops = "loops"
    }
    print "add_sound(" words[1] " " family " \"" loops "\" [==[" how "]==]" head ")"
}

# Puts its meaning in place of each @word.
function expand(text,    words, count, i, result) {
    count = split(text, words, " ")
    for (i = 1; i <= count; i++) result = result (i > 1 ? " " : "") (words[i] in meaning ? meaning[words[i]] : words[i])
    return result
}

FILENAME ~ /\.def$/ {
    if (/^LOOP/ && split($0, quoted, "\"") > 1) looping[quoted[2]] = 1
    next
}

/^#/ || /^ *$/ { next }
/^ / { line = line $0; next }
{ finish(); line = $0 }
END { finish() }
