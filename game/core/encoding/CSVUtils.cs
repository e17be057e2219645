/*
 * Decode walks the text once, character by character, collecting cells into rows, and Encode
 * quotes cells where needed so that Decode can read them back. With check on, both throw a
 * FormatException that names the row and column, counted from 1.
 */
using System.Text;

namespace Tideward.Core;

/// <summary>Reads and writes tables of texts as UTF-8 CSV. A checked table may hold no commas or quotes in its cells.</summary>
public static class CSVUtils
{
    public static string[][] Decode(string csvPath, bool check = false)
    {
        // GetString keeps a byte order mark, which would otherwise become part of the first cell.
        var text = Encoding.UTF8.GetString(GetBytes(csvPath)).TrimStart('\uFEFF');
        List<string[]> rows = [];
        List<string> row = [];
        var cell = new StringBuilder();
        var quoted = false;
        for (var i = 0; i < text.Length; i++)
        {
            var character = text[i];
            // A quote opens or closes quoting, unless it is the first of a doubled pair inside
            // quotes: "a""b" is read as a"b, with the second of the pair skipped below.
            if (character == '"' && !(quoted && text.AsSpan(i + 1).StartsWith('"')))
            {
                quoted = !quoted;
            }
            else if (quoted || character is not (',' or '\r' or '\n'))
            {
                cell.Append(character);
                if (check && character is ',' or '"')
                    throw Illegal(rows.Count, row.Count, cell.ToString(), character);
                if (character == '"')
                    i++;
            }
            else
            {
                row.Add(cell.ToString());
                cell.Clear();
                if (character == ',')
                    continue;
                rows.Add([.. row]);
                row.Clear();
                // Takes \r\n as one break and also drops blank lines that follow a row, so row
                // numbers in errors do not count those.
                while (i + 1 < text.Length && text[i + 1] is '\r' or '\n')
                    i++;
            }
        }

        // Adds a last line that has no line break; "a," at the end gives two cells, the second
        // empty.
        if (row.Count > 0 || cell.Length > 0)
            rows.Add([.. row, cell.ToString()]);
        return [.. rows];
    }

    public static byte[] Encode(string[][] table, bool check = false)
    {
        var lines = table.Select((row, y) => string.Join(',', row.Select((cell, x) => Quote(cell, check, y, x))) + "\r\n");
        return Encoding.UTF8.GetBytes(string.Concat(lines));
    }

    /// <summary>Falls back on a copy, since a spreadsheet program locks the file that it shows.</summary>
    public static byte[] GetBytes(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (IOException)
        {
            // A missing file also lands here, and then the copy throws in its turn.
            return File.ReadAllBytes(CopyToTempPath(path));
        }
    }

    public static string CopyToTempPath(string path)
    {
        // Files of the same name from different folders share one copy, and the latest overwrites
        // it.
        var copy = Path.Combine(Directory.CreateDirectory(Folders.Writable).FullName, Path.GetFileName(path));
        File.Copy(path, copy, overwrite: true);
        return copy;
    }

    private static string Quote(string cell, bool check, int row, int column)
    {
        if (check && cell.AsSpan().ContainsAny(',', '"'))
            throw Illegal(row, column, cell, cell.Contains(',') ? ',' : '"');
        // Line breaks are quoted too, even in a checked table. The cell say "hi" is written as
        // "say ""hi""".
        return cell.AsSpan().ContainsAny(",\"\r\n") ? $"\"{cell.Replace("\"", "\"\"")}\"" : cell;
    }

    private static FormatException Illegal(int row, int column, string cell, char character) =>
        new($"{row + 1}行{column + 1}列，非法字符“{cell}”（{(character == ',' ? "半角逗号" : "半角双引号")}）");
}
