using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// Writes the licences of all packages into one file. Most packages bring their text; for the others there is one by its short name
/// in the folder of texts. A package without either ends the build, so that none can be forgotten.
/// </summary>
public class GatherLicences : Task
{
    private static readonly string[] Papers = { "LICENSE", "LICENCE", "COPYING", "NOTICE", "THIRD-PARTY", "THIRDPARTY" };

    /// <summary>Their folders.</summary>
    [Required] public ITaskItem[] Packages { get; set; }

    /// <summary>Licences of what is no package.</summary>
    public ITaskItem[] Others { get; set; } = new ITaskItem[0];

    [Required] public string Texts { get; set; }
    [Required] public string Output { get; set; }

    public override bool Execute()
    {
        // Many packages share one text, which is long.
        var owners = new Dictionary<string, List<string>>();
        foreach (var folder in Packages.Select(package => package.ItemSpec.TrimEnd('/', '\\')).Distinct().OrderBy(path => path))
            Read(folder, owners);
        foreach (var file in Others)
            Add(owners, File.ReadAllText(file.ItemSpec), Path.GetFileNameWithoutExtension(file.ItemSpec));

        var all = new StringBuilder();
        foreach (var text in owners)
            all.Append(new string('=', 100)).Append('\n').Append(string.Join("\n", text.Value)).Append("\n\n").Append(text.Key)
                .Append("\n\n");
        File.WriteAllText(Output, all.ToString().Replace("\n", "\r\n"), new UTF8Encoding(true));
        return !Log.HasLoggedErrors;
    }

    private static void Add(Dictionary<string, List<string>> owners, string text, string owner)
    {
        text = text.Replace("\r", "").Trim();
        if (!owners.ContainsKey(text))
            owners[text] = new List<string>();
        owners[text].Add(owner);
    }

    private void Read(string folder, Dictionary<string, List<string>> owners)
    {
        var facts = XDocument.Load(Directory.GetFiles(folder, "*.nuspec").Single()).Descendants()
            .GroupBy(element => element.Name.LocalName).ToDictionary(group => group.Key, group => group.First().Value.Trim());
        string Fact(string name) => facts.TryGetValue(name, out var value) ? value : "";
        var owner = $"{Fact("id")} {Fact("version")}, {(Fact("copyright") is "" ? Fact("authors") : Fact("copyright"))}";

        var own = Directory.GetFiles(folder)
            .Where(file => Papers.Any(paper => Path.GetFileName(file).StartsWith(paper, StringComparison.OrdinalIgnoreCase))).ToList();
        own.ForEach(file => Add(owners, File.ReadAllText(file), owner));
        if (own.Exists(file => Path.GetFileName(file).StartsWith("LICEN", StringComparison.OrdinalIgnoreCase)))
            return;
        var standard = Path.Combine(Texts, Fact("license") + ".txt");
        if (File.Exists(standard))
            Add(owners, File.ReadAllText(standard), owner);
        else
            Log.LogError($"{owner} ships with the game, but brings no licence. Put the text of \"{Fact("license")}\" into {Texts}.");
    }
}
