/*
 * Keeps a capped history per chat channel, and collects new messages apart from it.
 */
namespace Tideward.Data;

// The last lines of each chat channel, oldest first.
public sealed partial class DataCenter
{
    private const int ChatLinesKept = 30;
    private const int ChatLinesDropped = 5;

    /// <summary>
    /// Returns the stored list itself, so edits to it change the history.
    /// </summary>
    public static List<ProtoChatMessage> GetChatMessage(ChatChannels channel)
    {
        if (!Data.protoChatMessageAll.TryGetValue(channel, out var lines))
            Data.protoChatMessageAll[channel] = lines = [];
        return lines;
    }

    public static void SaveChatMessage(ProtoChatMessage message)
    {
        var lines = GetChatMessage(message.ChatType);
        lines.Add(message);
        // The 31st line drops the five oldest, leaving 26.
        if (lines.Count > ChatLinesKept)
            lines.RemoveRange(0, ChatLinesDropped);
    }

    /// <summary>
    /// Leaves the channel's history as it is; SaveChatMessage fills that.
    /// </summary>
    public static void NewChatMessage(ProtoChatMessage message) => Data.protoNewChatMessage.Add(message);
}
