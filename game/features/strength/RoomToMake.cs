using Tideward.Features.Building;

namespace Tideward.Features.Strength;

/// <summary>What a player whose stores are full takes apart, so that something better finds a place.</summary>
public static class RoomToMake
{
    /// <summary>As many as a few fights bring, so that she isn't sent back after each.</summary>
    private const int Places = 5;

    public static bool IsNeeded => DataTools.JudgeBackPackVolume()
        && DataTools.CheckButtonOpen(ButtonOpenType.Develop) && DataTools.CheckButtonOpen(ButtonOpenType.MechaDecompose)
        && DataCenter.Data.Widgets.Values.Any(DataTools.IsSpare);

    /// <summary>Whether a finished piece, or a crate that may hold one, waits for it.</summary>
    public static bool IsAwaited => IsNeeded && (DataTools.JudgeBuild() || DataCenter.Data.Items.Values.Any(stack =>
        stack.Num > 0 && DatasManager.TryGet1<ItemData>(stack.Id) is { IfCanUse: true, UsedGetType: not UsedGetType.ChooseOptionalGift } box
        && DataTools.CountWithRoom(box) == 0));

    /// <summary>
    /// What she chooses next; null once it is enough. The team keeps what would make it stronger, and so does the first. What she has
    /// never looked at goes last.
    /// </summary>
    /// <param name="offered">What can be taken apart, the least valuable first.</param>
    /// <param name="chosen">What she has chosen of it.</param>
    /// <param name="team">Who fights.</param>
    public static ProtoWidget? NextOf(
        IReadOnlyList<ProtoWidget> offered, IReadOnlyList<ProtoWidget> chosen, UnusedStrength team)
    {
        if (chosen.Count >= Places)
            return null;
        var first = UnusedStrength.Of(WayUp.FirstTeam);
        var spare = offered.Where(piece => !chosen.Contains(piece) && !team.Wants(piece) && !first.Wants(piece)
            && DataTools.CanSpare([.. chosen, piece])).ToList();
        return spare.Find(piece => !LocalUserStorage.ContainsNewProtoWidget(piece)) ?? spare.FirstOrDefault();
    }
}
