namespace Tideward.Features.Main;

/// <summary>How far the player is on the way to her next level.</summary>
internal static class PlayerExperience
{
    /// <summary>0 or less at the last level.</summary>
    public static int GetExpNeeded(this ProtoPlayer player) => DatasManager.TryGet1<UserLevelData>(player.Level)?.UserExp ?? 0;

    /// <summary>The fill of the player's bar, which stays full at the last level.</summary>
    public static float GetExpShare(this ProtoPlayer player) =>
        player.GetExpNeeded() is > 0 and var need ? (float)player.Exp / need : 1;
}
