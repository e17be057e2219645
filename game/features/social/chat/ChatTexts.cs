namespace Tideward.Features.Social;

/// <summary>How a line of the chat reads: what was typed, what is shared, or what the loudspeaker says.</summary>
public static class ChatTexts
{
    private const int UnreadableText = 10011041, SilenceText = 10010300;
    private const int PieceText = 10011484, PilotText = 10011486, ItemText = 10011488;

    /// <summary>The last line anywhere, for the home page.</summary>
    public static string Latest()
    {
        var last = DataCenter.Data.protoChatMessageAll.Values.SelectMany(lines => lines)
            .Where(line => !IsShunned(line)).MaxBy(line => line.SendTime);
        return last switch
        {
            null => DataTools.GetLanguageString(SilenceText),
            { ChatType: ChatChannels.Notice } => Of(last, links: false),
            _ => $"{last.FromName}：{Of(last, links: false)}",
        };
    }

    /// <summary>Whether the player doesn't want to hear who said it.</summary>
    public static bool IsShunned(ProtoChatMessage line) =>
        DataCenter.Data.protoFriends.GetValueOrDefault(line.FromId) is { FriendType: FriendTypes.Shield };

    /// <summary>Its subject may no longer exist in newer content.</summary>
    /// <param name="links">In a bubble, whose paper is light. Else it stands on the dark line at home.</param>
    public static string Of(ProtoChatMessage line, bool links) => (line.ChatType == ChatChannels.Notice
        ? Announcement(line, onDark: !links)
        : Shown(line, links)) ?? DataTools.GetLanguageString(UnreadableText);

    private static string? Shown(ProtoChatMessage line, bool links) => line switch
    {
        { Widget: { } piece } => Show(
            PieceText, piece.QualityType, DatasManager.TryGet1<WidgetData>(piece.WidgetConfigId)?.Name, links),
        { Girl: { } pilot } => DatasManager.TryGet1<GirlData>(pilot.Id) is { } row
            ? Show(PilotText, row.GirlQualityType, row.Name, links)
            : null,
        { ItemId: not 0 } => DatasManager.TryGet1<ItemData>(line.ItemId) is { } row
            ? Show(ItemText, row.ItemQualityType, row.Name, links)
            : null,
        _ => line.Content,
    };

    /// <summary>The form without links is the next text.</summary>
    private static string Show(int text, Enum quality, string? name, bool links) => name is null
        ? DataTools.GetLanguageString(UnreadableText)
        : DataTools.GetLanguageString(links ? text : text + 1, "", ColourOf(quality, onDark: !links), name);

    /// <summary>A plain one is its own words, without anything that could be missing.</summary>
    private static string? Announcement(ProtoChatMessage line, bool onDark)
    {
        if (line.NoticeType is not (NoticeTypes.WidgetDevelop or NoticeTypes.GirlDevelop or NoticeTypes.GirlStarLevelUp))
            return line.Content;
        if (!int.TryParse(line.Param2, out var first) || (!int.TryParse(line.Param3, out var second) && line.Param3 != ""))
            return null;
        return line.NoticeType switch
        {
            NoticeTypes.WidgetDevelop =>
                Say("开发部件广播", (WidgetQualityType)first, DatasManager.TryGet1<WidgetData>(second)?.Name),
            NoticeTypes.GirlDevelop => Say("角色招募广播", (GirlQualityType)first, DatasManager.TryGet1<GirlData>(second)?.Name),
            NoticeTypes.GirlStarLevelUp => DatasManager.TryGet1<GirlData>(first) is { } pilot
                ? DataTools.GetSystemData<string>("角色满星广播").Replace("$1", line.Param1).Replace("$3", pilot.Name)
                : null,
            _ => null,
        };

        string? Say(string template, Enum quality, string? name) => name is null ? null
            : DataTools.GetSystemData<string>(template)
                .Replace("$1", line.Param1)
                .Replace("$2", Coloured(quality, $"{quality}"))
                .Replace("$3", Coloured(quality, name));

        string Coloured(Enum quality, string words) => $"<color={ColourOf(quality, onDark)}>{words}</color>";
    }

    private static string ColourOf(Enum quality, bool onDark) => $"{quality}" switch
    {
        "R" => onDark ? "7ED6F2" : "0B6A91",
        "SR" => onDark ? "F5A6DC" : "A81C7F",
        "SSR" => onDark ? "FFB070" : "A34A00",
        "UR" => onDark ? "FF9E9E" : "B81D1D",
        _ => onDark ? "9ADE8F" : "2B6E2C",
    };
}
