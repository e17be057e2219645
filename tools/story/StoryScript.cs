using System.Globalization;
using System.Text.RegularExpressions;
using static Tideward.Battles.Flow.PlotData;

namespace Tideward.Tools;

/// <summary>Compiles one of the writers' scripts into a row; content/world/story/README.md has its syntax.</summary>
public sealed partial class StoryScript(StoryBook book, TextTable texts, string path)
{
    /// <summary>In a battle, a box stays until this many lines of others have begun.</summary>
    private const int HeadLines = 2;

    private const float MoveSeconds = 0.5f;
    private const float CameraSeconds = 0.6f;
    private const float PageSeconds = 0.3f;
    private const float CloseUp = 4.2f;

    /// <summary>The sounds with which the lamps of the figure in the background go out and on again.</summary>
    private const string LampOff = "lamp_off", LampOn = "lamp_on";

    private static readonly string[] Slots = ["left2", "left", "right", "right2"];

    /// <summary>Where a close-up looks, by slot: not quite at the figure, so that it keeps its side.</summary>
    private static readonly float[] CloseUpX = [-4.5f, -2, 2, 4.5f];

    private readonly DialogActionDatas row = new() { dataList = [new DialogActionType { type = 0, nextNodeList = [1] }] };
    private readonly Dictionary<string, int> labels = [];
    private readonly List<(DialogAction From, int Branch, string Label, Origin Origin)> jumps = [];
    private readonly Dictionary<string, int> onStage = [];
    private readonly Dictionary<string, Mood> moods = [];
    private readonly Dictionary<string, int> skins = [];
    private string standing = "";
    private bool hasGoneHome;
    private bool isStaged;
    private float cameraSize = DialogCameraAction.WholeStage;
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

    [GeneratedRegex(@"^\[(?<name>[\w.]+)(?: (?<number>\d+))?\] +")]
    private static partial Regex MessageTag();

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
        else if (parts[0] == ">" && Nodes[^1] is DialogVideoCall call)
            ReadMessage(call, rest);
        else if (Speech().Match(line) is { Success: true } speech)
            ReadSpeech(speech.Groups["who"].Value, TagsOf(speech), speech.Groups["words"].Value);
        else
            throw origin.Error("This is no direction and no \"speaker: line\"; - belongs below @choice, > below @page or @call.");
    }

    private void ReadDirection(string direction, string rest)
    {
        switch (direction)
        {
            case "@title":
                row.Name = rest;
                break;
            case "@id" when int.TryParse(rest, CultureInfo.InvariantCulture, out var id):
                row.ID = id;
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
            case "@music" when rest == "off":
                Add(new DialogSoundAction());
                break;
            case "@music" or "@sound":
                Add(new DialogSoundAction { BGM = Find(book.Sounds, rest, "sound") });
                if (rest is LampOff or LampOn && standing.Length > 0)
                    Add(new DialogStand { assetName = standing, isDark = rest == LampOff, isHome = hasGoneHome });
                break;
            case "@wait" when float.TryParse(rest, CultureInfo.InvariantCulture, out var seconds):
                Add(new DialogWaitTime { waitTime = seconds });
                break;
            case "@camera" when IsHead:
                Add(new DialogCommandInBattle { plotCamera = ReadBattleCamera(rest.Split(' ')) });
                break;
            case "@later" when rest.Length > 0:
                ReadLater(rest);
                break;
            case "@wear":
                ReadSkin(rest.Split(' '));
                break;
            default:
                Add(IsHead ? throw origin.Error($"{direction} cannot play in a battle.") : ReadStaging(direction, rest));
                break;
        }
    }

    private void ReadLater(string line)
    {
        var fork = Add(new DialogLaterAction());
        ReadLine(line);
        fork.nextNodeList = [Nodes.Count, .. fork.nextNodeList];
    }

    private PlotCameraMove ReadBattleCamera(string[] words) => words switch
    {
        ["back"] => new() { PlotType = PlotCameraMove.Kind.CameraBack },
        ["on", var who] when int.TryParse(who, out var id) => new() { PlotType = PlotCameraMove.Kind.CameraLock, RoleId = id },
        _ => throw origin.Error("In a battle, write \"@camera back\", or \"@camera on\" and a monster's id."),
    };

    private void ReadSkin(string[] words) => skins[words[0]] = words switch
    {
        [var who, "worn"] when book.Roles.ContainsKey(who) => DialogCreateDialogRole.WornSkin,
        [var who, var number] when book.Roles.ContainsKey(who) && int.TryParse(number, out var skin) => skin,
        _ => throw origin.Error("Write \"@wear who\" and the number of her skin, or \"worn\"."),
    };

    /// <summary>
    /// A message of a call. It may begin with the caller's expression, the seconds of silence after it, and a sound with the number
    /// of messages that it lasts.
    /// </summary>
    private void ReadMessage(DialogVideoCall call, string words)
    {
        var (index, mood, silence) = (call.msg.Count, call.face.LastOrDefault(), 0f);
        for (; MessageTag().Match(words) is { Success: true } tag; words = words[tag.Length..])
        {
            var (name, number) = (tag.Groups["name"].Value, tag.Groups["number"].Value);
            if (float.TryParse(name, CultureInfo.InvariantCulture, out var seconds))
            {
                silence = seconds;
            }
            else if (book.Sounds.TryGetValue(name, out var sound))
            {
                call.voice[index] = sound;
                call.voiceLiveCountDic[index] = number.Length > 0 ? int.Parse(number, CultureInfo.InvariantCulture) : 1;
            }
            else
            {
                mood = (int)ReadMood(name);
            }
        }

        call.face.Add(mood);
        call.waitTimeList.Add(silence);
        call.msg.Add(Text(words));
    }

    private Mood ReadMood(string tag) =>
        Enum.TryParse<Mood>(tag, ignoreCase: true, out var mood) ? mood : throw origin.Error($"Unknown tag [{tag}].");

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
        tags.ForEach(tag => moods[who] = ReadMood(tag));

        if (!IsHead && (isVoice || isRadio))
        {
            look = isRadio ? DialogSpecial.Look.Radio : look;
            var name = look == DialogSpecial.Look.Narration ? "" : role.dialogRoleName;
            Add(new DialogSpecial { dialogName = name, msg = [Text(words)], look = look, close = false });
            return;
        }

        if (isStaged)
        {
            Add(new DialogRoleMessageAction
            {
                textboxtype = DialogTextbox.textboxType.Timeline,
                dialogName = role.dialogRoleName,
                dialogID = role.ID,
                msg = [Text(words)],
            });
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

    /// <summary>In a battle the speakers take the two sides in turn, and each line names its box.</summary>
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
        Add(new DialogCreateDialogRole { roleids = [role.ID], pos = [onStage[who]], styles = [style], skins = [SkinOf(who)] });

        bool IsFree(string _, int place) => !onStage.ContainsValue(place);
    }

    /// <summary>The player's own pilots come in what the player gave them to wear, unless the script dresses them.</summary>
    private int SkinOf(string who) =>
        skins.GetValueOrDefault(who, book.Crew.Contains(who) ? DialogCreateDialogRole.WornSkin : DialogCreateDialogRole.OwnSkin);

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
