using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Tools;

/// <summary>Compiles one of the writers' scripts into a row; content/world/story/README.md has its syntax.</summary>
public sealed partial class StoryScript(StoryBook book, TextTable texts, string path)
{
    /// <summary>In a battle, a box stays until this many lines of others have begun.</summary>
    private const int HeadLines = 2;

    private const float MoveSeconds = 0.5f;

    private static readonly string[] Slots = ["left2", "left", "right", "right2"];

    private readonly DialogActionDatas row = new() { dataList = [new DialogActionType { type = 0, nextNodeList = [1] }] };
    private readonly Dictionary<string, int> labels = [];
    private readonly List<(DialogAction From, int Branch, string Label, Origin Origin)> jumps = [];
    private readonly Dictionary<string, int> onStage = [];
    private readonly Dictionary<string, Mood> moods = [];
    private Origin origin;

    private List<DialogAction> Nodes => row.dataList;
    private bool IsHead => row.dialogType == DialogActionDatas.HeadDialog;

    public DialogActionDatas Compile(string source)
    {
        foreach (var (index, line) in source.Split('\n').Select(line => line.Trim()).Index())
        {
            origin = new Origin(path, index + 1);
            if (line.Length > 0 && line[0] != '#')
                ReadLine(line);
        }

        foreach (var (from, branch, label, place) in jumps)
            from.nextNodeList[branch] = labels.TryGetValue(label, out var node)
                ? node
                : throw place.Error($"There is no @label {label}.");
        return row;
    }

    [GeneratedRegex(@"^(?<who>\w+)(?: \[(?<tag>\w+)\])*: *(?<words>.+)$")]
    private static partial Regex Speech();

    private static List<string> TagsOf(Match speech) => [.. speech.Groups["tag"].Captures.Select(tag => tag.Value)];

    private void ReadLine(string line)
    {
        var parts = line.Split(' ', 2, StringSplitOptions.TrimEntries);
        var rest = parts.ElementAtOrDefault(1) ?? "";
        if (line[0] == '@')
            ReadDirection(parts[0], rest);
        else if (parts[0] == "-" && Nodes[^1] is DialogOption choice)
            ReadOption(choice, rest);
        else if (parts[0] == ">" && Nodes[^1] is DialogFullScreen paper)
            paper.msg.Add(Text(rest));
        else if (Speech().Match(line) is { Success: true } speech)
            ReadSpeech(speech.Groups["who"].Value, TagsOf(speech), speech.Groups["words"].Value);
        else
            throw origin.Error("This is no direction and no \"speaker: line\"; - belongs below @choice, and > below @page.");
    }

    private void ReadDirection(string direction, string rest)
    {
        switch (direction)
        {
            case "@title":
                row.Name = rest;
                break;
            case "@kind" when rest == "head":
                row.dialogType = DialogActionDatas.HeadDialog;
                break;
            case "@label":
                if (!labels.TryAdd(rest, Nodes.Count))
                    throw origin.Error($"There is a @label {rest} already.");
                break;
            case "@goto":
                jumps.Add((Add(new DialogActionType { type = 0 }), 0, rest, origin));
                break;
            case "@music" or "@sound":
                Add(new DialogSoundAction { BGM = Find(book.Sounds, rest, "sound") });
                break;
            case "@wait" when float.TryParse(rest, CultureInfo.InvariantCulture, out var seconds):
                Add(new DialogWaitTime { waitTime = seconds });
                break;
            default:
                Add(IsHead ? throw origin.Error($"{direction} cannot play in a battle.") : ReadStaging(direction, rest));
                break;
        }
    }

    private DialogAction ReadStaging(string direction, string rest) => (direction, rest) switch
    {
        ("@place", _) => ReadPlace(rest.Split(' ', 2)),
        ("@bg", _) => new DialogSetBackground { BackgroundID = Find(book.Backgrounds, rest, "background") },
        ("@stand", "off") => new DialogStand(),
        ("@stand", _) => book.Figures.Contains(rest)
            ? new DialogStand { assetName = rest }
            : throw origin.Error($"There is no figure {rest}."),
        ("@camera", "shake") => new DialogCameraAction { shake = 1, duration = 0.45f },
        ("@leave", _) => onStage.Remove(rest)
            ? new DialogLeaveDialogRole { roleid = [book.Roles[rest].ID] }
            : throw origin.Error($"{rest} is not on the stage."),
        ("@move", _) => ReadMove(rest.Split(' ')),
        ("@page", _) => new DialogFullScreen { startTransitionTime = 0.3f, endTransitionTime = 0.3f },
        ("@choice", _) => new DialogOption(),
        ("@chapter_end", _) => new DialogChapterEndAction { chapterNmae = Text(rest) },
        _ => throw origin.Error($"Unknown direction \"{direction} {rest}\"."),
    };

    private DialogRoleControle ReadMove(string[] words) =>
        words is [var who, var x, var size] && onStage.ContainsKey(who)
        && int.TryParse(x, out var across) && float.TryParse(size, CultureInfo.InvariantCulture, out var scale)
            ? new() { roleids = [book.Roles[who].ID], postion = [new(across, 0)], scale = [scale], duration = [MoveSeconds] }
            : throw origin.Error("Write \"@move who x size\" for somebody on the stage.");

    private DialogPlace ReadPlace(string[] parts)
    {
        var time = parts.ElementAtOrDefault(1) ?? "";
        return new() { place = parts[0], time = time, hour = int.TryParse(time.Split(':')[0], out var hour) ? hour : 12 };
    }

    private void ReadOption(DialogOption choice, string rest)
    {
        if (rest.Split("->", StringSplitOptions.TrimEntries) is not [var answer, var label])
            throw origin.Error("Write \"- answer -> label\".");
        if (choice.option.Count == DialogOption.MostOptions)
            throw origin.Error($"A choice has at most {DialogOption.MostOptions} answers.");
        if (choice.option.Count > 0)
            choice.nextNodeList.Add(0);
        jumps.Add((choice, choice.option.Count, label, origin));
        choice.option.Add(Text(answer));
    }

    private void ReadSpeech(string who, List<string> tags, string words)
    {
        var role = Find(book.Roles, who, "speaker");
        var isVoice = book.Voices.TryGetValue(who, out var look);
        var isRadio = tags.Remove("radio");
        var isOnScreen = tags.Remove("screen");
        var isShout = tags.Remove("shout");
        var slot = Array.FindIndex(Slots, tags.Remove);
        foreach (var tag in tags)
            moods[who] = Enum.TryParse<Mood>(tag, ignoreCase: true, out var mood)
                ? mood
                : throw origin.Error($"Unknown tag [{tag}].");

        if (!IsHead && (isVoice || isRadio))
        {
            look = isRadio ? DialogSpecial.Look.Radio : look;
            var name = look == DialogSpecial.Look.Narration ? "" : role.dialogRoleName;
            Add(new DialogSpecial { dialogName = name, msg = [Text(words)], look = look, close = false });
            return;
        }

        if (!isVoice && !isOnScreen && !onStage.ContainsKey(who) && role.roleImgPath.Length == 0)
            throw origin.Error($"{who} is not drawn yet: add her to art/pilots/roster.mjs.");
        Enter(who, role, slot, isOnScreen);
        Add(new DialogRoleMessageAction
        {
            dialogID = role.ID,
            msg = [Text(words)],
            faceIndex = (int)moods.GetValueOrDefault(who),
            textboxskin = isShout ? DialogTextbox.textboxSkin.Sharp : DialogTextbox.textboxSkin.Default,
            liveCount = IsHead ? HeadLines : 0,
        });
    }

    /// <summary>In a battle the speakers take the two sides by turns, and each line names its box.</summary>
    private void Enter(string who, DialogRoleInfoData role, int slot, bool isOnScreen)
    {
        if (IsHead)
        {
            onStage.TryAdd(who, onStage.Count % 2 + 1);
        }
        else if (onStage.TryGetValue(who, out var hers))
        {
            if (slot >= 0 && slot != hers)
                throw origin.Error($"{who} stands at {Slots[hers]}; she must @leave first.");
            return;
        }
        else if (slot < 0 || onStage.ContainsValue(slot))
        {
            throw origin.Error($"{who} enters here, and needs a free place: {string.Join(' ', Slots.Where(IsFree))}.");
        }
        else
        {
            onStage[who] = slot;
        }

        var style = isOnScreen ? DialogCreateDialogRole.roleStyle.Radio : DialogCreateDialogRole.roleStyle.Normal;
        Add(new DialogCreateDialogRole { roleids = [role.ID], pos = [onStage[who]], styles = [style] });

        bool IsFree(string _, int place) => !onStage.ContainsValue(place);
    }

    private DialogAction Add(DialogAction node)
    {
        if (Nodes[^1] is DialogOption { option: [] })
            throw origin.Error("The @choice above has no answers.");
        Nodes.Add(node);
        node.nextNodeList = [Nodes.Count];
        return node;
    }

    /// <summary>Files the words as a story text, and answers with its key.</summary>
    private string Text(string words)
    {
        var key = $"{Path.GetFileNameWithoutExtension(path)}:{origin.Line}";
        texts.Add(key, words, origin);
        return key;
    }

    private T Find<T>(Dictionary<string, T> list, string key, string kind) =>
        list.TryGetValue(key, out var found) ? found : throw origin.Error($"There is no {kind} {key}.");
}
