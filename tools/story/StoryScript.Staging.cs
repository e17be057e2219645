using System.Globalization;

namespace Tideward.Tools;

// What directions change on the stage of a scene.
public sealed partial class StoryScript
{
    private DialogAction ReadStaging(string direction, string rest) => (direction, rest) switch
    {
        ("@place", _) => ReadPlace(rest.Split(' ', 2)),
        ("@bg", _) => ReadBackground(rest),
        ("@change", not "") => new DialogChangeBackground { state = rest },
        ("@stand", "off") => Stand(""),
        ("@stand", _) => ReadStand(rest.Split(' ')),
        ("@camera", _) => ReadCamera(rest.Split(' ')),
        ("@video", _) => ReadVideo(rest.Split(' ', 3)),
        ("@leave", _) => new DialogLeaveDialogRole { roleid = [.. rest.Split(' ').Select(Leave)] },
        ("@move", _) => ReadMove(rest.Split(' ')),
        ("@scene", _) => ReadScene(rest),
        ("@call", _) => ReadCall(rest.Split(' ', 2)),
        ("@page", _) => new DialogFullScreen
        {
            background = rest.Length > 0 ? Find(book.Backgrounds, rest, "background") : 0,
            startTransitionTime = PageSeconds,
            endTransitionTime = PageSeconds,
        },
        ("@choice", _) => new DialogOption(),
        ("@ending", "") => new DialogEndingAction(),
        ("@chapter_end", _) => new DialogChapterEndAction { chapterNmae = Text(rest) },
        _ => throw origin.Error($"Unknown direction \"{direction} {rest}\"."),
    };

    private DialogSetBackground ReadBackground(string name)
    {
        standing = "";
        return new() { BackgroundID = Find(book.Backgrounds, name, "background") };
    }

    private DialogVideoCall ReadCall(string[] words) => new()
    {
        roleID = Find(book.Roles, words[0], "speaker").ID,
        roleName = words is [_, var shown] ? Text(shown) : "",
        skin = SkinOf(words[0]),
    };

    private int Leave(string who) =>
        onStage.Remove(who) ? book.Roles[who].ID : throw origin.Error($"{who} is not on the stage.");

    private DialogStand ReadStand(string[] words) => words switch
    {
        [var figure, ..] when !book.Figures.Contains(figure) => throw origin.Error($"There is no figure {figure}."),
        [var figure] => Stand(figure),
        [var monster, "dark"] => Stand(monster, isDark: true),
        [var monster, "home"] => Stand(monster, isHome: true),
        _ => throw origin.Error("Write \"@stand\", a figure, and \"dark\" if its lamp is out, \"home\" if its work is done."),
    };

    private DialogStand Stand(string figure, bool isDark = false, bool isHome = false)
    {
        (standing, hasGoneHome) = (figure, isHome);
        return new() { assetName = figure, isDark = isDark, isHome = isHome };
    }

    private DialogCameraAction ReadCamera(string[] words)
    {
        DialogCameraAction node = words switch
        {
            ["shake"] => new() { size = cameraSize, shake = 1, duration = 0.45f },
            ["back"] => new() { x = 0, duration = CameraSeconds },
            ["on", var who] when onStage.TryGetValue(who, out var slot) =>
                new() { size = CloseUp, x = CloseUpX[slot], duration = CameraSeconds },
            _ => throw origin.Error("Write \"@camera shake\", \"@camera back\", or \"@camera on\" and somebody on the stage."),
        };
        cameraSize = node.size;
        return node;
    }

    private DialogAction ReadScene(string scene)
    {
        if (scene is "on" or "run")
            return isStaged
                ? new DialogPlotTheater { wait = scene == "on" }
                : throw origin.Error("There is no staged scene that could go on.");
        isStaged = scene != "off";
        return new DialogCreatePlotGmaeObject { assetName = isStaged ? scene : "" };
    }

    private DialogVideo ReadVideo(string[] words) => words switch
    {
        [not "" and var name] => new() { videoName = name },
        [var name, var chapter, var title] =>
            new() { videoName = name, baomu = true, chapterIndex = chapter, title = Text(title) },
        _ => throw origin.Error("Write \"@video name\", or \"@video name chapter title\"."),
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
}
