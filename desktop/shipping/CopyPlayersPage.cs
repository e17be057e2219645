using System.IO;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// Copies the players' page without its pictures and what is meant for developers. A task of the SDK would turn the backslashes
/// of its Windows paths on Linux.
/// </summary>
public class CopyPlayersPage : Task
{
    [Required] public string Source { get; set; }
    [Required] public string Output { get; set; }

    public override bool Execute()
    {
        var page = Regex.Replace(File.ReadAllText(Source), @"(!\[|\[English).*\n\n", "");
        page = page.Substring(0, page.IndexOf("\n## 想改這個遊戲"));
        File.WriteAllText(Output, page.Replace("\n", "\r\n"), new UTF8Encoding(true));
        return true;
    }
}
