using System.Reflection;

namespace Tideward.Server;

/// <summary>Something a player does that may count for her career, a task, an achievement or a season.</summary>
internal enum Deed
{
    BattleWon,
    BattleLost,
    EnemyDefeated,
    SkillCast,
    StageWon,
    BountiesRenewed,
    PilotRecruited,

    /// <summary>A new pilot has come whom the whole harbour wants to see.</summary>
    RareDraw,
    TenDrawn,
    PilotTrained,
    PilotStarred,
    SkillRaised,
    TalentOpened,
    GiftGiven,
    PieceBuilt,

    /// <summary>A pilot's own gear, from her drawings.</summary>
    OwnGearMade,
    PieceStrengthened,
    PieceDismantled,
    FriendMade,
    VoyageFinished,
    GoodsBought,
    GoodsGiven,
    RecruitHurried,
    BuildHurried,
    VoyageGreatlySucceeded,
    TaskFinished,
    StageWonFast,

    /// <summary>Something was collected from a room of the base.</summary>
    RoomCollected,

    /// <summary>The amount is the number of rooms with a crew.</summary>
    RoomsStaffed,
    MomentShared,

    /// <summary>However it went: the player's own exam, or that of somebody who called for help.</summary>
    ExamTaken,
    SaltTowerFought,

    /// <summary>In the guest harbour; of a donation the amount is its points.</summary>
    GuestOrderDone,
    GuestTalentLearned,
    GuestGift,
    AreaDonation,
    AreaRepaired,

    /// <summary>The amount is how many of it.</summary>
    ItemReceived,

    /// <summary>The points of a season, for what it gives in exchange. The amount is how many.</summary>
    PointsSpent,

    /// <summary>One of the missions that come every six hours.</summary>
    DailyMissionWon,
}

/// <summary>A class that hears of every deed by its method <c>Count(Player, Deed, int amount, int what)</c>.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class CountsDeedsAttribute : Attribute;

/// <summary>Operations report here what was done, and need not know who counts it.</summary>
internal static class Deeds
{
    private static readonly Action<Player, Deed, int, int>[] Counters =
    [
        .. typeof(Deeds).Assembly.GetTypes()
            .Where(type => type.IsDefined(typeof(CountsDeedsAttribute)))
            .Select(type => type.GetMethod(nameof(Count), BindingFlags.Public | BindingFlags.Static)!
                .CreateDelegate<Action<Player, Deed, int, int>>()),
    ];

    /// <param name="what">The row of the stage, the pilot, the piece or the good.</param>
    public static void Count(this Player player, Deed deed, int amount = 1, int what = 0)
    {
        // Some amounts come from the client, and are not to be trusted.
        if (amount <= 0)
            return;
        player.HasActed = true;
        foreach (var counter in Counters)
            counter(player, deed, amount, what);
    }
}
