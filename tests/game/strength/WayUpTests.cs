using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;

namespace Tideward.Tests.Strength;

/// <summary>What the game says would make a team stronger is done to the letter, and compared with what it said.</summary>
public sealed class WayUpTests : StrengthWalk
{
    /// <summary>Of the team's power.</summary>
    private const float SmallChange = 0.01f;

    private const int States = 3;

    [Fact]
    public void Whoever_follows_gets_what_she_was_promised()
    {
        // One after the other, since she comes out of each with nothing left to do.
        foreach (var kind in new[]
            {
                typeof(SpareShells), typeof(BetterPieces), typeof(ClosedCrates), typeof(StrongerPilots), typeof(IdleWorks),
                typeof(FullStores),
            })
        {
            Have(kind);
            var team = UnusedStrength.OfTeam(Team);
            var remedy = WayUp.NextFor(team)!;
            Assert.IsType(kind, remedy);
            var (promised, before) = (remedy.GainOf(team), Power);
            Assert.Equal(remedy is HangarRemedy, promised > 0);

            // As the page of a defeat does.
            WayUp.Walk(Team, promised);
            Follow();
            Assert.True(Power - before >= Kept * promised, $"{remedy}: {Power - before} of {promised} at {before}. {Way}");
        }
    }

    /// <summary>Each pilot has something to strengthen, and the arrow would otherwise send her to and fro between them.</summary>
    [Fact]
    public void The_arrow_at_shells_stays_with_the_pilot_whose_pieces_lie_open()
    {
        Have(typeof(SpareShells));
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        var hangar = OLUIPage.GetUIPage<GaragePage>()!.ui;
        var team = UnusedStrength.OfTeam(Team);
        foreach (var cell in hangar.garageRoleManage.Cells.Where(cell => cell.Pilot > 0).ToList())
        {
            Hand.Tap(cell.button.Node);
            Seconds(1);
            Assert.Equal((cell.Pilot, cell.Pilot), (hangar.GetRoleId(), new SpareShells().Whom(team)?.Id));
        }
    }

    /// <summary>She gets one in weeks, so an arrow that takes the first thing of the list would waste it.</summary>
    [Fact]
    public void A_box_of_choice_is_opened_for_what_the_team_lacks_or_stays_closed()
    {
        const int arms = 3065, gifts = 3066, notices = 3067, heavyHand = 15;
        Give(gifts, 1);
        Assert.Null(WayUp.NextFor(UnusedStrength.OfTeam(Team)));
        var crew = Model.Girls.Keys.ToHashSet();
        Give(arms, DataCenter.TeamPlaces);
        Give(notices, 1);
        Follow();
        var newcomer = Assert.Single(Model.Girls.Keys, pilot => !crew.Contains(pilot));
        Assert.Equal(GirlQualityType.SSR, DatasManager.Get<GirlData>(newcomer)!.GirlQualityType);
        Assert.Contains(newcomer, DataCenter.GetBattleGroupByIndex(Team));
        var chosen = Model.Widgets.Values.Where(piece => piece.QualityType == WidgetQualityType.SR).ToList();
        Assert.Equal(DataCenter.TeamPlaces, chosen.Count + DataTools.GetItemNum(arms));
        Assert.NotEmpty(chosen);
        Assert.All(chosen, piece => Assert.True(DataTools.JudgeWidgetUsed(piece), Way));

        Give(Notice + heavyHand - Newcomer, 1);

        // It is chosen for her, and not for somebody who would better go in her place.
        LetNextStageAsk(1);
        LocalUserStorage.passedOver = [.. Model.Girls.Keys];
        var best = BoxChoice.BestOf(DatasManager.Get<ItemData>(arms)!, new UnusedStrength([Model.Girls[heavyHand]]))!.Value;
        Assert.Equal(EquipSubType.ArtilleryWeapon, DatasManager.Get<WidgetData>(best.Id)!.EquipSubType);
    }

    /// <summary>No team goes out with her, and no other door opens for it.</summary>
    [Fact]
    public void Whoever_lacks_a_piece_is_dressed_before_all_others()
    {
        Give(Crate, 1);
        Have(typeof(BetterPieces));
        var last = Model.Girls[DataCenter.GetBattleGroupByIndex(Team).Last(pilot => pilot != 0)];
        Do(ServerManager.ChangeWidget(last.WidgetGroupId, "", (int)WidgetType.Legs));
        var team = UnusedStrength.OfTeam(Team);
        Assert.IsType<BetterPieces>(WayUp.NextFor(team));
        Assert.IsType<BetterPieces>(WayUp.GoingOn(team));
        Assert.Equal(last, team.Underdressed);
        Follow();
        Assert.False(WidgetGroupTools.IsEmptyWidget(last), Way);
    }

    /// <summary>One more level of them costs little, and adds less.</summary>
    [Fact]
    public void Accessories_take_no_shells_from_what_adds_more()
    {
        Give(Gold, 10_000);
        var without = UnusedStrength.OfTeam(Team).InShells;
        Give(Plates, 1);
        Give(Fender, 1);
        foreach (var mecha in Model.BattleGroup[Team].WidgetGroups.Where(id => id != ""))
            Do(ServerManager.AutoEquip(mecha));
        Assert.Equal(2, Model.Widgets.Values.Count(piece => piece.WidgetConfigId is Plates or Fender && DataTools.JudgeWidgetUsed(piece)));
        var with = UnusedStrength.OfTeam(Team).InShells;
        Assert.True(with >= 0.98f * without, $"{with} of {without}");
    }

    [Fact]
    public void Many_pieces_of_one_make_hide_no_other()
    {
        Give(Fender, 80, WidgetQualityType.SR);
        foreach (var mecha in Model.BattleGroup[Team].WidgetGroups.Where(id => id != ""))
            Do(ServerManager.AutoEquip(mecha));
        Assert.Equal(0, UnusedStrength.OfTeam(Team).InPieces);
        Give(Plates, 1);
        Assert.NotEqual(0, UnusedStrength.OfTeam(Team).InPieces);
    }

    /// <summary>Whatever a player has, she gets what the first advice promises, and leaves nothing better in the stores.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(13)]
    public void In_any_state_the_way_up_keeps_its_word(int seed)
    {
        LetNextStageAsk(TooMuch);
        var dice = new Random(seed);
        for (var state = 0; state < States; state++)
        {
            Shake(dice);
            var team = UnusedStrength.OfTeam(Team);
            var (remedy, before) = (WayUp.NextFor(team), Power);
            var promised = remedy?.GainOf(team) ?? 0;
            Assert.True(remedy is null || DataTools.CheckButtonOpen(remedy.Door));

            Follow();
            Assert.True(Power - before >= Kept * promised, $"{remedy}: {Power - before} of {promised} at {before}. {Way}");
            foreach (var pilot in DataCenter.GetBattleGroupByIndex(Team).Select(id => Model.Girls[id]))
            {
                var (best, slot, piece) = BestChange(pilot);
                Assert.True(
                    best <= SmallChange * Power, $"{piece?.WidgetConfigId} as {slot} would give {pilot.Id} another {best}. {Way}");
            }
        }
    }

    /// <summary>What any one free piece would add.</summary>
    private static (int Gain, WidgetType Slot, ProtoWidget? Piece) BestChange(ProtoGirl pilot)
    {
        var worn = WidgetGroupTools.GetWidgetDictionary(pilot)!;
        return (
            from piece in Model.Widgets.Values.Where(DataTools.CanWear)
            from slot in Enum.GetValues<WidgetType>()
            where PieceKinds.KindOf(slot) == DatasManager.Get<WidgetData>(piece.WidgetConfigId)!.EquipType
                && !worn.Any(other => other.Key != slot && other.Value.WidgetConfigId == piece.WidgetConfigId)
            select (DataTools.GetPowerGain(pilot, slot, piece), slot, piece)).Append(default).MaxBy(change => change.Item1);
    }

    /// <summary>Some of everything, and now and then full stores, a mecha with an empty place, or another pilot.</summary>
    private void Shake(Random dice)
    {
        int[] kinds = [.. DatasManager.Gets<WidgetData>().Select(row => row.ID)];
        Give(Gold, dice.Next(8000));
        Give(Parts, 1 + dice.Next(20));
        for (var kind = dice.Next(6); kind > 0; kind--)
        {
            var piece = dice.GetItems(kinds, 1)[0];
            for (var copies = dice.Next(1, 8); copies > 0; copies--)
                Give(piece, 1, (WidgetQualityType)dice.Next(4));
        }

        if (dice.Next(2) == 0)
            Give(Crate, 1 + dice.Next(3));
        if (dice.Next(3) == 0)
            Give(Notice, 1);
        if (dice.Next(3) == 0)
            FillStores(free: dice.Next(2));
        if (dice.Next(3) == 0)
            Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "later", I32_1 = MinutesOfWork }));
        if (dice.Next(2) == 0)
        {
            var mecha = dice.GetItems([.. Model.BattleGroup[Team].WidgetGroups.Where(id => id != "")], 1)[0];
            Do(ServerManager.ChangeWidget(mecha, "", dice.Next(4)));
        }

        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
    }
}
