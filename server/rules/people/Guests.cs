namespace Tideward.Server;

/// <summary>
/// The people of the harbour as others see them. Nothing about them is stored: their progress follows from the player's level, from
/// her days of play once that has come to its end, and from the day. So they are the same after a restart, and stay within her reach.
/// </summary>
internal static class Guests
{
    private const int Team = DataCenter.TeamPlaces;
    private const int LevelsAStar = 20, HighestStar = 6;

    /// <summary>Of a single blow, and of a team in one fight. Beginners hit as if they had some levels more.</summary>
    private const int HardestHitALevel = 1500, DamageALevel = 55_000, LevelsOfABeginner = 3;

    /// <summary>One of them is the weapon.</summary>
    private const int PiecesOfAMachine = 4;
    private const int EnemiesAFight = 15, CastsAFight = 10;

    /// <summary>What half an hour a day goes on to bring at the highest level.</summary>
    private const int BountyADay = 1500, FightsADay = 10;

    /// <summary>
    /// The same for might, which grows ever more slowly: by half of this share within so many days, and never by all of it. What better
    /// pieces bring comes on top.
    /// </summary>
    private const float MoreMight = 1.6f;
    private const int DaysToHalfOfIt = 34;

    /// <summary>Half an hour a day leads to the highest level by then.</summary>
    private const int UsualDayOfHighestLevel = 15;

    /// <summary>The least that a neighbour has of what half an hour a day brings, and how much more the keenest has.</summary>
    private const float LeastDiligence = 0.6f, MoreDiligence = 0.8f;

    /// <summary>How far their might moves up and down from day to day. What they have earned only grows.</summary>
    private const float Mood = 0.03f;

    public static GuestData? Find(long id) => DatasManager.TryGet1<GuestData>((int)Math.Clamp(id, 0, int.MaxValue));

    public static ProtoFriendInfo Card(Player player, GuestData guest)
    {
        var level = LevelOf(player, guest);
        var pilots = PilotsOf(player, guest, level);
        return new()
        {
            Id = guest.ID,
            HeadGirlId = guest.Pilot,
            HeadGirlSkinId = pilots[0].GirlSkinId,
            HeadGirlLevel = level,
            HeadGirlStarLevel = pilots[0].StarLevel,
            Level = level,
            Name = guest.Name,
            PlayerTitle = TitleOf(player, guest),
            LastLoginTime = LastSeen(player, guest),
            BattlePower = pilots.Sum(pilot => pilot.BattlePower),
            Girls = pilots,
            FriendData = Career(player, guest, level, pilots),
        };
    }

    public static int LevelOf(Player player, GuestData guest) =>
        Math.Clamp(player.Profile.Level + guest.Level, 1, Settings.HighestLevel);

    public static long MightOf(Player player, GuestData guest) =>
        PilotsOf(player, guest, LevelOf(player, guest)).Sum(pilot => pilot.BattlePower);

    /// <summary>How many times as strong a neighbour is as on the day on which the player came to the highest level.</summary>
    public static float GrowthOf(Player player, GuestData guest)
    {
        var days = Earned(guest, DaysAtHighestLevel(player));
        return 1 + (MoreMight * days / (days + DaysToHalfOfIt));
    }

    public static long BountyOf(Player player, GuestData guest)
    {
        var square = Square(LevelOf(player, guest));
        var soFar = Math.Max(1.3f * square, Square(square) / 750f) + (BountyADay * DaysAtHighestLevel(player));
        return Earned(guest, soFar);
    }

    public static long KnotsOf(Player player, GuestData guest) => Earned(guest, LevelOf(player, guest));

    /// <summary>Everybody ashore has a constant taste of their own.</summary>
    public static int WhoLike(ShopData good) => DatasManager.Gets<GuestData>().Count(guest => guest.ID * good.ID % 5 < 2);

    /// <summary>A title that lamps earn is theirs as soon as they have put out enough. Until then it is the highest below it.</summary>
    private static int TitleOf(Player player, GuestData guest) =>
        DatasManager.TryGet1<BountyLevelData>(guest.Title) is { TitleType: TitleType.BountyTitle } final
            ? DatasManager.Gets<BountyLevelData>().Last(title => title.TitleType == TitleType.BountyTitle
                && title.Bouty <= Math.Min(final.Bouty, BountyOf(player, guest))).ID
            : guest.Title;

    private static int Square(int number) => number * number;

    /// <summary>
    /// The player's days of play since then: whoever stays away for a year isn't left behind. Where the neighbours have long stood
    /// still, they catch up faster from day to day, so that nobody passes her overnight.
    /// </summary>
    private static int DaysAtHighestLevel(Player player) => (player.Ledger.DaysPlayed, player.Ledger.DayOfHighestLevel) switch
    {
        (_, 0) => 0,
        (var today, > 0 and var reached) => today - reached,
        (var today, var found) => Math.Clamp(today - UsualDayOfHighestLevel, 0, Square(today + found)),
    };

    /// <summary>
    /// A neighbour's part of what half an hour a day has brought by that level. Each has another, so that their places lie apart also
    /// where all have come to the highest level.
    /// </summary>
    private static int Earned(GuestData guest, float inHalfAnHour)
    {
        var neighbours = DatasManager.Gets<GuestData>().Length;
        return (int)(inHalfAnHour * (LeastDiligence + (MoreDiligence * (guest.ID * 5 % neighbours) / Math.Max(1, neighbours - 1))));
    }

    private static long Today(Player player, GuestData guest, long value)
    {
        var mood = (((guest.ID * 31) + (player.Now.Day * 17)) % 21 / 10f) - 1;
        return (long)(value * (1 + (Mood * mood)));
    }

    /// <summary>Each guest is online at a certain hour of the day, and looks in again twelve hours later.</summary>
    private static long LastSeen(Player player, GuestData guest)
    {
        var since = (player.Now.WallClock.TimeOfDay.TotalHours - guest.Hour + 24) % 12;
        return since < 1 ? player.Now.Milliseconds : (player.Now + -TimeSpan.FromHours(since - 1)).Milliseconds;
    }

    /// <summary>
    /// The head pilot, and three others in an order that no other neighbour has. Whom the story looks for goes with nobody before
    /// the player has found her: the next in the list takes her place.
    /// </summary>
    private static List<ProtoFriendGirlInfo> PilotsOf(Player player, GuestData guest, int level)
    {
        var gear = GearOf(player);
        var others = GirlTools.Crew.Where(row => row.ID != guest.Pilot).ToArray();
        var crew = Enumerable.Range(1, Team - 1).Select(place => Draw(guest.ID * 5 * place % others.Length)).Distinct();
        List<ProtoFriendGirlInfo> pilots =
        [
            .. crew.Prepend(guest.Pilot)
                .Select((pilot, place) => PilotOf(DatasManager.Get<GirlData>(pilot)!, level - place, gear)),
        ];
        var growth = GrowthOf(player, guest);
        pilots.ForEach(pilot => pilot.BattlePower = (int)Today(player, guest, (long)(pilot.BattlePower * growth)));
        return pilots;

        int Draw(int place) => others[IsSought(player, others[place]) ? (place + 1) % others.Length : place].ID;
    }

    private static bool IsRarest(int pilot) => DatasManager.Get<GirlData>(pilot)!.GirlQualityType == GirlQualityType.SSR;

    /// <summary>The story still looks for her.</summary>
    private static bool IsSought(Player player, GirlData pilot) => player.All<ProtoGirl>().Find(pilot.ID) is null
        && DatasManager.Gets<GetGropData>().Any(group => group.Sought.Any(notice => DataTools.PilotOf(notice) == pilot));

    /// <summary>Their pieces are as good and as strong as most of those that the player's first team wears.</summary>
    private static (WidgetQualityType Quality, int Strength) GearOf(Player player)
    {
        List<ProtoWidget> worn =
        [
            .. from mecha in player.MechaOf(player.All<ProtoBattleGroup>().Require(1))
               from slot in new[] { WidgetType.Weapon, WidgetType.Lorica, WidgetType.Legs, WidgetType.Back }
               let piece = player.PieceIn(mecha, slot)
               where piece is not null
               orderby piece.QualityType, piece.StrengthLevel
               select piece,
        ];
        return worn.ElementAtOrDefault(worn.Count / 2) is { } usual ? (usual.QualityType, usual.StrengthLevel) : default;
    }

    private static ProtoFriendGirlInfo PilotOf(GirlData row, int level, (WidgetQualityType Quality, int Strength) worn)
    {
        level = Math.Max(1, level);
        var stars = Math.Min(HighestStar, row.BasicStarLevel + (level / LevelsAStar));
        int[] gear = [row.BaseEquip1[0], row.BaseEquip2[0], row.BaseEquip3[0], row.BaseEquip4[0]];
        ProtoWidget[] pieces = [.. gear.Select(id => new ProtoWidget
        {
            WidgetConfigId = id,
            Level = level,
            UseLevel = level,
            QualityType = worn.Quality,
            StrengthLevel = worn.Strength,
        })];
        var pilot = new ProtoGirl { Id = row.ID, Level = level, StarLevel = stars, CurrentSKinId = row.BasicSkin };
        return new()
        {
            GirlId = row.ID,
            GirlSkinId = row.BasicSkin,
            Level = level,
            StarLevel = stars,
            BattlePower = Power.Of(pilot, new() { GirlId = row.ID }, pieces, tech: null),
            Widgets = gear.Index().ToDictionary(piece => (WidgetType)piece.Index, piece => piece.Item),
        };
    }

    /// <summary>At the highest level somebody has had every kind of piece that the album shows.</summary>
    private static int PiecesAt(int level) => DataTools.GetSystemId("部件数量上限") * level / Settings.HighestLevel;

    /// <summary>The stages of the main story are numbered in its order, in which their tables don't come.</summary>
    private static int FurthestStage(Player player) => DatasManager.Gets<StageData>()
        .Where(stage => stage.SceneType == SceneType.StoryMission && player.HasWon(stage.ID))
        .Select(stage => stage.ID).DefaultIfEmpty().Max();

    /// <summary>It agrees with how far the neighbour has come, and with whom she takes along.</summary>
    private static ProtoFriendData Career(Player player, GuestData guest, int level, List<ProtoFriendGirlInfo> team)
    {
        var story = DatasManager.Gets<StageData>().Count(stage => stage.TellsStory() && player.HasWon(stage.ID));
        var battles = story + Earned(guest, (Square(level) / 12f) + (FightsADay * DaysAtHighestLevel(player)));
        var strength = (level + LevelsOfABeginner) * GrowthOf(player, guest);
        return new()
        {
            StoryProgress = story,
            UnLockArea = player.All<ProtoArea>().Count,
            StageProgress = FurthestStage(player),
            WidgetCount = PiecesAt(level),
            WeaponCount = (PiecesAt(level) + PiecesOfAMachine - 1) / PiecesOfAMachine,
            CollectWidgetCount = PiecesAt(level),
            GirlCount = Math.Min(GirlTools.Crew.Length, Team + (level / 3)),
            GirlSSRCount = Math.Clamp(
                level / 10, team.Count(pilot => IsRarest(pilot.GirlId)), GirlTools.Crew.Count(row => IsRarest(row.ID))),
            BountyPoint = (int)BountyOf(player, guest),
            MissionCompleteCount = battles,
            HotMissionCompleteCount = battles / 15,
            BattleMaxDamage = Earned(guest, strength * HardestHitALevel),
            StageMaxDamage = Earned(guest, strength * DamageALevel),
            SkillEnemyCount = battles * EnemiesAFight,
            UseSkillCount = battles * CastsAFight,
            BirthDay = new(2034, 1 + (guest.ID % 12), 1 + (guest.ID * 7 % 28)),
            PlayerExp = DatasManager.DataUtils.userLevelExpTool.GetExp(level) * (guest.ID * 37 % 90) / 100,
            FriendCount = DatasManager.Gets<GuestData>().Length - 1,
        };
    }
}
