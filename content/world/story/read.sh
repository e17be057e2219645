#!/usr/bin/env bash
# Prints the whole story as it is told, to be read in one go; or a chapter of it: read.sh 4
cd "$(dirname "$0")" || exit 1
for stage in $(printf '%s\n' s"${1:-}"*_*.txt | grep -oE '^s[0-9]+_[0-9]+' | sort -uV); do
  for moment in before during after; do
    [[ -f ${stage}_$moment.txt ]] || continue
    printf '\n%s %s\n' "$stage" "$moment"
    # What only the stage needs is left out: places, pictures, sounds, and who stands where.
    sed -E '/^@(title|place|page|choice|wait|chapter_end)|^[^@]/!d; s/^([a-z_]+)( \[[^]]*\])*:/\1:/' "${stage}_$moment.txt"
  done
done
