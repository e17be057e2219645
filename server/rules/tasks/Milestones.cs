/*
 * Turns the player's records and ledger into one number for a kind of task, which Handbook.Renew
 * and Achievements.Renew cap at the task's target and compare with it. Count and CountBattle write
 * the ledger's side of this: a tally per deed under a text key, and the present row of unscathed
 * wins. The two Figure methods only read, and answer 0 for a kind they have no case for. Look has
 * to come after the deeds of an operation are counted, or the tasks keep their old figures until
 * the next renewal.
 */
namespace Tideward.Server;

/// <summary>
/// How far the player has come, for the handbook and the achievements. It is read from her records where possible, and otherwise
/// from the ledger, so that everything she did before the task appeared counts too.
/// </summary>
[CountsDeeds]
internal static class Milestones
{
    private const int FastSeconds = 30;

    /// <summary>
    /// Only for GoodsGiven does the last parameter matter, as the item given. For other deeds it is
    /// ignored, so wins on two different stages add to the same tally.
    /// </summary>
    public static void Count(Player player, Deed deed, int amount, int what)
    {
        var deeds = player.Ledger.Deeds;
        // Gifts are tallied per item: item 12 goes under "GoodsGiven 12", and Times with
        // Deed.GoodsGiven does not see it. Other keys are the bare name of the deed, so renaming a
        // member of Deed cuts it off from what was tallied under the old name.
        var key = deed == Deed.GoodsGiven ? KeyOf(what) : $"{deed}";
        // Adds as long and clamps afterwards, so a full tally stays full instead of wrapping round
        // to a negative number: 2,147,483,640 and 10 more give 2,147,483,647. A key that is not
        // there yet starts from 0.
        deeds[key] = int.CreateSaturating((long)deeds.GetValueOrDefault(key) + amount);
    }

    public static void CountBattle(Player player, RequestOperation report)
    {
        // Exams and some seasons' fights don't report how the pilots are, and neither count nor break the row.
        if (report.GirlsStatus.Count > 0)
        {
            // One pilot at 0 Hp is enough to spoil a win. All is true for an empty collection, so
            // without the check on Count above, a won exam would lengthen the row and a lost one
            // would end it.
            var isUnscathed = report.Bool_1 && report.GirlsStatus.Values.All(pilot => pilot.Hp > 0);
            // Holds the present row, not the longest: after four such wins a fifth makes 5, and a
            // defeat makes 0. An achievement therefore has to be renewed while the row stands;
            // once Completed, it keeps that state.
            player.Ledger.WinsUnscathed = isUnscathed ? player.Ledger.WinsUnscathed + 1 : 0;
        }

        // Stands apart from the row above, so a win reported without pilots can still be fast. A
        // value of 30 counts and 31 does not; 0 is shut out too, so a field left at its default
        // makes no fast win.
        if (report.Bool_1 && report.I32_5 is > 0 and <= FastSeconds)
            player.Count(Deed.StageWonFast);
    }

    /// <summary>After an operation in which something was done.</summary>
    public static void Look(Player player)
    {
        // Neither renewal changes anything that Figure reads, so one pass of each is enough. They
        // only mark tasks as completed; rewards wait until the player takes them.
        Handbook.Renew(player);
        Achievements.Renew(player);
    }

    /// <summary>How often the player has done that.</summary>
    public static int Times(Player player, Deed deed) => player.Ledger.Deeds.GetValueOrDefault($"{deed}");

    /// <param name="player">Whose.</param>
    /// <param name="kind">What a task of the handbook counts.</param>
    /// <param name="what">The stage, or the level or star from which a pilot or a piece counts.</param>
    public static int Figure(Player player, RookieTaskType kind, int what) => kind switch
    {
        RookieTaskType.EquipDevelopCount => Times(player, Deed.PieceBuilt),
        RookieTaskType.PilotsToLevel => player.All<ProtoGirl>().Count(pilot => pilot.Level >= what),
        RookieTaskType.PilotRecruitCount => Times(player, Deed.PilotRecruited),
        RookieTaskType.BountyValue => player.CountOf(ItemIds.Bounty),
        RookieTaskType.AttackMissionLevel => player.Profile.AttackLevel,
        RookieTaskType.ExpeditionSuccessCount => Times(player, Deed.VoyageFinished),
        RookieTaskType.EquipDecomposeCount => Times(player, Deed.PieceDismantled),
        RookieTaskType.StageCleared or RookieTaskType.EventStageCleared => player.HasWon(what) ? 1 : 0,
        RookieTaskType.PilotSkillLevelUpCount => Times(player, Deed.SkillRaised),
        RookieTaskType.PilotsToStar => player.All<ProtoGirl>().Count(pilot => pilot.StarLevel >= what),
        RookieTaskType.PartStrengthenCount => Times(player, Deed.PieceStrengthened),
        RookieTaskType.PartsToLevel => player.All<ProtoWidget>().Count(piece => piece.StrengthLevel >= what),
        RookieTaskType.RPilotCount => Career.Figure(player, DisplayType.RPilots),
        RookieTaskType.SRPilotCount => Career.Figure(player, DisplayType.SRPilots),
        RookieTaskType.LoginCount => player.Ledger.DaysPlayed,
        RookieTaskType.CollectionPilotCount => player.All<ProtoGirl>().Count,
        RookieTaskType.QuickRecruitCount => Times(player, Deed.RecruitHurried),
        RookieTaskType.QuickBuildCount => Times(player, Deed.BuildHurried),
        RookieTaskType.PersonalStoryExploreCleared => Stories(player, onlyExplored: true),
        RookieTaskType.MercenaryCorpsLevel => player.Profile.Level,
        RookieTaskType.SRPartCount => player.All<ProtoWidget>().Count(piece => piece.QualityType >= WidgetQualityType.SR),
        RookieTaskType.BountyMissionCount => player.Profile.NormalMissionCompleteCount,
        RookieTaskType.DailyMissionCount => Times(player, Deed.DailyMissionWon),
        RookieTaskType.UrgentMissionCount => player.Profile.HotMissionCompleteCount,
        RookieTaskType.ExpeditionGreatSuccessCount => Times(player, Deed.VoyageGreatlySucceeded),
        RookieTaskType.SuitCollected => Suits(player, exclusive: false),
        RookieTaskType.TenDrawCount => Times(player, Deed.TenDrawn),
        RookieTaskType.SpecialEquipDevelopCount => Times(player, Deed.OwnGearMade),
        _ => 0,
    };

    /// <param name="player">Whose.</param>
    /// <param name="kind">What an achievement counts.</param>
    /// <param name="what">The item that is given, where there is one.</param>
    public static int Figure(Player player, Achievement kind, int what) => kind switch
    {
        Achievement.MonstersKilled => Times(player, Deed.EnemyDefeated),
        Achievement.RaisePilotsToStarLevel => player.All<ProtoGirl>().Max(pilot => pilot.StarLevel),
        Achievement.Rapport => player.All<ProtoGirl>().Max(pilot => pilot.GoodwillLevel),
        Achievement.VowsSigned => player.All<ProtoGirl>().Count(pilot => pilot.Wedding),
        Achievement.PilotsAboard => player.All<ProtoGirl>().Count,
        Achievement.PiecesWithFifthStorey => player.All<ProtoWidget>().Count(piece => piece.QualityUpTimes > 0),
        Achievement.PiecesCollected => player.All<ProtoCollect>().Count(entry => entry.CollectType == CollectTypes.Widget),
        Achievement.ExclusiveSuitsComplete => Suits(player, exclusive: true),
        Achievement.BountiesCompleted => player.Profile.NormalMissionCompleteCount,
        Achievement.PersonalStories => Stories(player, onlyExplored: false),
        Achievement.AreasFinished => DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission)
            .GroupBy(stage => stage.AreaID).Count(area => area.All(stage => player.HasWon(stage.ID))),
        Achievement.StarsEarned => player.All<ProtoStage>().Sum(stage => BitOperations.PopCount((uint)stage.StarMark)),
        Achievement.StagesUnscathedInARow => player.Ledger.WinsUnscathed,
        Achievement.FastWins => Times(player, Deed.StageWonFast),
        Achievement.MakeFriends => player.All<ProtoFriend>().Count(friend => friend.FriendType == FriendTypes.Friend),
        Achievement.ExpeditionSuccesses => Times(player, Deed.VoyageFinished),
        Achievement.ExpeditionGreatSuccesses => Times(player, Deed.VoyageGreatlySucceeded),
        Achievement.MomentsShared => Times(player, Deed.MomentShared),
        Achievement.GiftsOfKind => player.Ledger.Deeds.GetValueOrDefault(KeyOf(what)),
        Achievement.BridgeLevel => player.All<ProtoMCVBase>().FirstOrDefault()?.CurLevel ?? 0,
        Achievement.RoomsManned =>
            player.All<ProtoGirl>().Where(pilot => pilot.RoomPos > 0).Select(pilot => pilot.RoomPos).Distinct().Count(),
        _ => 0,
    };

    /// <summary>
    /// Count writes under this key and the GiftsOfKind figure reads by it, so both must go through
    /// here. A change to its form would hide the gifts already tallied.
    /// </summary>
    private static string KeyOf(int gift) => $"{Deed.GoodsGiven} {gift}";

    /// <summary>Parts of personal stories, each as often as the player has been through it.</summary>
    private static int Stories(Player player, bool onlyExplored) => player.All<ProtoStage>()
        .Where(record => DatasManager.TryGet1<StageData>(record.Id) is { SceneType: SceneType.CharacterStory } stage
            && (!onlyExplored || stage.SceneSubType == SceneSubType.CharacterStoryCount))
        .Sum(record => record.CompleteCount);

    /// <summary>Suits of which the player has had each piece.</summary>
    private static int Suits(Player player, bool exclusive)
    {
        // Taken from the collection rather than from the ProtoWidget records, since a suit counts
        // by what the player has had, not by what she holds now.
        var held = player.All<ProtoCollect>()
            .Where(entry => entry.CollectType == CollectTypes.Widget)
            .Select(entry => entry.Id)
            .ToHashSet();
        // Each slot lists alternatives, of which one will do, but all four slots must be met. With
        // slots {1, 2}, {3}, {4} and {5}, having 2, 3, 4 and 5 completes the suit, while 1, 2, 3
        // and 4 does not. A slot with an empty list can't be met, so its suit never counts. When
        // exclusive is false, suits of every type count, the exclusive ones included.
        return DatasManager.Gets<SuitData>().Count(suit => (!exclusive || suit.SuitType == SuitType.Exclusive)
            && new[] { suit.SuitWeaponID, suit.SuitChestID, suit.SuitLegID, suit.SuitBackpackID }
                .All(slot => slot.Any(held.Contains)));
    }
}
