using System.Reflection;
using System.Text;
using Tideward.Engine.UI;
using Tideward.UI;

namespace Tideward.Tools;

/// <summary>
/// Every text id that a view or the game's code names has a text, and no sentence for the player stands in the code itself.
/// </summary>
internal sealed class TextCheck : ContentCheck
{
    /// <summary>Nothing else in the code is numbered like the texts.</summary>
    private const int FirstId = 10_010_000, LastId = 10_099_999;

    private static readonly Encoding Simplified = CodePagesEncodingProvider.Instance.GetEncoding(20936)!;
    private static readonly Encoding Traditional = CodePagesEncodingProvider.Instance.GetEncoding("big5")!;

    /// <summary>
    /// Classes that speak up when the texts may not be there, know answers that no text has, or sign with names.
    /// </summary>
    private static readonly Type[] Excused =
        [typeof(Media.ShippedContent), typeof(Net.WebCodeHandle), typeof(Features.Main.CornerTaps)];

    public override IEnumerable<string> Find(BuiltContent content)
    {
        if (content.Assets.FirstOrDefault(asset => asset.Name == DatasManager.TextResource) is not { } resource)
            return [];

        var texts = (Dictionary<int, string>)BinaryObjects.Read(resource.ReadBytes())!;
        var code = CompiledCode.Constants().Where(use => !Excused.Contains(use.Type)).ToList();
        var ids = code.Where(use => use.Value is >= FirstId and <= LastId).Select(use => (use.User, Id: (int)use.Value));
        var views = IdUses.InTemplates(content, nameof(Label.TextId)).Concat(IdUses.InCode("Text"));
        return
        [
            .. from use in views.Concat(ids)
               where use.Id != 0 && !texts.ContainsKey(use.Id)
               select $"{use.User}: There is no text {use.Id}.",
            .. from use in code
               where use.Value is string words && !IsForDevelopers(use.Type)
                   && (IsForPlayers(words) || (Letters(words) != "" && IsShown(use.Taker)))
               select $"{use.User}: \"{use.Value}\" belongs in content/texts.",
        ];
    }

    /// <summary>Players read Traditional Chinese. Names in the data and messages for developers are in Simplified.</summary>
    private static bool IsForPlayers(string words) => !Knows(Simplified, Letters(words)) && Knows(Traditional, Letters(words));

    /// <summary>Many words are the same in both scripts. What a label or an alert takes is for players in any case.</summary>
    private static bool IsShown(MethodBase? taker) =>
        taker?.DeclaringType?.Namespace is { } place && (place == typeof(Label).Namespace || place == typeof(OLUIPage).Namespace);

    private static string Letters(string words) => string.Concat(words.Where(letter => letter is >= '\u4E00' and <= '\u9FFF'));

    private static bool Knows(Encoding script, string characters) =>
        script.GetString(script.GetBytes(characters)) == characters;

    private static bool IsForDevelopers(Type type) =>
        type.Namespace == typeof(Debugging.TrialSortie).Namespace || type.IsSubclassOf(typeof(DevPanel));
}
