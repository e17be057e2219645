/*
 * Checks the hangar's window for the pieces of a mecha: strengthening, swapping between pilots,
 * the lessons that point at it, the red dot for something better and the promises of power. The
 * tests prepare stores and mechas through Give, PutOn and server calls, and then open the window
 * with OpenPiecesFor, or with ShowPiecesFor if the hangar is already there. Many of them read what
 * the window promises, carry the change out and compare it with the result. Some switch the list's
 * filter in LocalUserStorage, which lies outside the window, and set it back at the end.
 */
using Tideward.Features.Garage;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Garage;

public sealed class PieceWindowTests : CampaignTest
{
    private const int Gold = 1001;
    /// <summary>
    /// Mio drives the first mecha, the one that the hangar shows when it opens. Sable is the other
    /// pilot, from whom pieces may be taken.
    /// </summary>
    private const int Mio = 12, Sable = 13;

    /// <summary>
    /// The first hold ends at the piece's share, and the second goes on. The fifth level costs more than is left: the four that were
    /// paid for are there, and gold is offered at the next press.
    /// </summary>
    [Fact]
    public void Strengthening_that_runs_out_of_gold_keeps_what_was_paid_for()
    {
        OpenFeature("装备强化");
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
        Tap("btn_equipfold");
        Tap("slots/Weapon");
        var window = OLUIPage.GetUIPage<GaragePage>()!.ui.FindWindow<GarageEquipWin>()!;
        // The id is kept and the piece is read from Model again for each check, so the checks see
        // its present state.
        var (piece, gold) = (window.upgrade.Piece!.Id, DataTools.GetItemNum(Gold));
        // GoldFor gives the total for that many levels and not the price of the last one. The
        // highest number of levels whose total the gold still covers is 4, for 3250.
        var affordable = Enumerable.Range(1, 5).Last(levels => HoldStrengthening.GoldFor(window.upgrade.Piece, levels) <= gold);
        var price = HoldStrengthening.GoldFor(window.upgrade.Piece, affordable);
        // Pins the numbers on which the rest depends. If prices or the starting gold change, it
        // fails here and not in the middle of a hold.
        Assert.Equal((4, 3250), (affordable, price));

        var share = UnusedStrength.OfTeamOf(window.upgrade.Piece).Shares.With(window.upgrade.Piece).StrengthLevel;
        Assert.Equal(3, share);
        // Goes from 0 to 3, the piece's share, and stops there although gold for another level is
        // left.
        Hold();
        Assert.Equal(share, Model.Widgets[piece].StrengthLevel);
        Hold();
        // The second hold passes the share and reaches level 4. Both holds together have cost
        // 3250, so the fifth level was neither given nor charged.
        Assert.Equal((affordable, gold - price), (Model.Widgets[piece].StrengthLevel, DataTools.GetItemNum(Gold)));
        // The level that could not be paid for must not leave the window waiting.
        Assert.False(window.upgrade.IsBusy);
        Assert.Equal("攻擊 160", World.Find("wornLevel")!.Get<Label>()!.Text);
        Assert.Contains("攻速 4.1・24 發\n一擊 1.65 倍", ScreenQuery.Texts());

        Hand.Tap(World.Find("upgrade")!);
        Settle();
        Assert.True(IsShown<ExChangeAlertPage>());

        // The player buys nothing, and the window goes on working.
        OLUIPage.GetUIPage<ExChangeAlertPage>()!.StepBack();
        Settle();
        // The next step is on offer again, counted from the level that was reached.
        Assert.Contains("+4 → +5", ScreenQuery.Texts());
        window.StepBack();
        Settle();
        Assert.False(window.IsOpen);

        void Hold()
        {
            // Three seconds are enough to run into the end of the share or of the gold. The offer
            // to buy must not break into the hold, and it is after the release that the level is
            // read.
            Hand.Press(World.Find("upgrade")!);
            Seconds(3);
            Assert.False(IsShown<ExChangeAlertPage>());
            Hand.Release();
            Settle();
        }
    }

    /// <summary>The other pilot would get plates for her tyre, and wears the same already.</summary>
    [Fact]
    public void A_swap_that_leaves_another_mecha_with_two_accessories_of_a_kind_is_refused()
    {
        const int plates = 39001, tyre = 39002;
        // Two plates, one for each pilot: PutOn takes a piece that nobody wears, so the second
        // call finds the other.
        Give(plates, 2);
        Give(tyre, 1);
        PutOn(Mio, WidgetType.Parts1, plates);
        PutOn(Sable, WidgetType.Parts1, plates);
        PutOn(Sable, WidgetType.Parts2, tyre);

        var window = OpenPiecesFor(WidgetType.Parts1);
        // Taking the tyre for Mio would send her plates to Sable's second place for parts, while
        // plates already sit in Sable's first.
        Hand.Tap(window.GetCellByWidgetId(tyre)!);
        Settle();
        window.btn_changeWidget.Press();
        Settle();
        Assert.Contains("這樣一換，那台港機會有兩件同款護甲。請換一件不同的。", ScreenQuery.Texts());
    }

    /// <summary>The pilot who leaves it takes hers, and both leave their suits.</summary>
    [Fact]
    public void Another_driver_is_shown_with_just_the_power_that_she_will_have()
    {
        OpenInSuits();
        Tap("btn_equipfold");
        // Read before the choice, to prove that the label really changes to the promise.
        var before = PowerShown();
        Tap("btn_pilot");
        var list = World.Find("Garage_PilotWindow")!.GetBelow<LoopList>()!;
        Hand.Tap(list.Seek(Model.Girls[Sable])!);
        Settle();
        Assert.True(list.GetCellByData(Model.Girls[Sable])!.Get<Button>()!.Selected);
        // Traits are kept along with the power, since both are promised for the new pair of pilot
        // and mecha.
        var (promised, traits) = (PowerShown(), TraitsShown());
        Assert.NotEqual(before, promised);
        Assert.Contains("洋澪、墨汐的套裝會停用", ScreenQuery.Texts());

        Tap("btn_change");
        // After the exchange Sable's record leads to the mecha that she has taken over, so this
        // reads the result and not her former mecha.
        Assert.Equal(promised, $"{Model.WidgetGroup[Model.Girls[Sable].WidgetGroupId].BattlePower:N0}");
        // What was shown as a promise is now the present state, and neither text may have moved.
        // The warning has become pointless and has to be gone.
        Assert.Equal((promised, traits), (PowerShown(), TraitsShown()));
        Assert.DoesNotContain("洋澪、墨汐的套裝會停用", ScreenQuery.Texts());

        static string PowerShown() => World.Find("Garage_Rightinfo/power")!.Get<Label>()!.Text;

        static string TraitsShown() =>
            string.Join(' ', World.Find("Garage_Rightinfo/Traits")!.GetAllBelow<Label>().Select(label => label.Text));
    }

    /// <summary>Lesson 1 offers a harpoon from the stores. The other pilot wears one of the same kind.</summary>
    [Fact]
    public void No_lesson_takes_a_piece_from_another_pilot()
    {
        const int harpoon = 30011;
        // Two harpoons of one kind, of which Sable gets one. The list then holds a free one and a
        // worn one that differ in nothing the lesson's kind could tell.
        Give(harpoon, 1, WidgetQualityType.SSR);
        Give(harpoon, 1, WidgetQualityType.UR);
        PutOn(Sable, WidgetType.Weapon, harpoon);
        // Mio wears a weapon of another kind, so neither harpoon is already hers.
        Give(30081, 1);
        PutOn(12, WidgetType.Weapon, 30081);
        var window = OpenPiecesFor(WidgetType.Weapon);
        // Single also makes sure that exactly one step of this lesson points at the button from
        // that direction.
        var putOn = new HangarLessons().All[10].commands
            .Single(step => step.target?.Invoke() == window.btn_changeWidget.Node && step.direction == GuideUI.Direction.Top);
        foreach (var piece in Model.Widgets.Values.Where(piece => piece.WidgetConfigId == harpoon).ToList())
        {
            Hand.Tap(window.Node.GetBelow<LoopList>()!.Seek(piece)!);
            Settle();
            // The step goes on when the chosen piece is free, and must not when Sable is wearing
            // it.
            Assert.Equal(piece.WidgetGroupId == "", putOn.condition!());
        }
    }

    [Fact]
    public void Of_several_pieces_of_a_kind_a_lesson_points_at_the_best()
    {
        const int harpoon = 30011;
        // The best one is given neither first nor last, so taking either end of the stores would
        // not pass.
        foreach (var quality in new[] { WidgetQualityType.N, WidgetQualityType.SR, WidgetQualityType.R })
            Give(harpoon, 1, quality);
        var window = OpenPiecesFor(WidgetType.Weapon);
        Hand.Tap(window.GetCellByWidgetId(harpoon)!);
        Settle();
        Assert.Equal(WidgetQualityType.SR, window.selectWidget!.QualityType);
    }

    /// <summary>It is no kind of weapon that suits her, and the list is to show only those that do.</summary>
    [Fact]
    public void What_a_red_dot_calls_her_for_is_in_the_list_until_she_has_seen_it()
    {
        const int better = 30081;
        Give(better, 1, WidgetQualityType.UR);
        // With the suit switched off, the loss of its effect can't hide that the weapon is better.
        Do(ServerManager.ActivateWidgetGroup(Model.Girls[Mio].WidgetGroupId, false));
        Assert.True(DataTools.HasBetterEquip(Model.Girls[Mio], WidgetType.Weapon));
        // The filter leaves just the kinds that suit her. This weapon is not among them, so the
        // red dot alone must keep it in the list.
        LocalUserStorage.showTuijianEquip = true;
        var window = OpenPiecesFor(WidgetType.Weapon);
        Assert.NotNull(window.GetCellByWidgetId(better));
        Hand.Tap(window.GetCellByWidgetId(better)!);
        Settle();
        // Turning the order builds the list anew after the piece has been looked at. It has to
        // stay until the window is closed.
        window.head.Turn(!window.head.Descending);
        Settle();
        Assert.NotNull(window.GetCellByWidgetId(better));

        // She looks for legs, and comes back to it.
        window.quickWidgetButton[(int)WidgetType.Legs].Press();
        window.quickWidgetButton[(int)WidgetType.Weapon].Press();
        Settle();
        Assert.NotNull(window.GetCellByWidgetId(better));
        window.StepBack();
        Settle();
        // Closing the window is what marks the piece as seen. The dot goes out, and at the next
        // opening the filter applies to this piece too.
        Assert.False(DataTools.HasBetterEquip(Model.Girls[Mio], WidgetType.Weapon));
        Assert.Null(ShowPiecesFor(WidgetType.Weapon).GetCellByWidgetId(better));
        LocalUserStorage.showTuijianEquip = false;
    }

    /// <summary>Many others suit her, and more than the window shows at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_red_dot_calls_her_for_needs_no_search(bool isFiltered)
    {
        const int better = 30081;
        // Forty weapons of the kind that suits her fill the list far beyond what is visible, and
        // they pass the filter as well.
        var favourite = DataTools.GetRecommendEquipType(DatasManager.Get<GirlData>(Mio)!, EquipType.Weapon);
        Give(DatasManager.Gets<WidgetData>().First(row => row.EquipType == EquipType.Weapon && row.EquipSubType == favourite).ID, 40);
        Give(better, 1, WidgetQualityType.UR);
        Do(ServerManager.ActivateWidgetGroup(Model.Girls[Mio].WidgetGroupId, false));
        Assert.True(DataTools.HasBetterEquip(Model.Girls[Mio], WidgetType.Weapon));
        LocalUserStorage.showTuijianEquip = isFiltered;
        // Nothing is tapped or scrolled: opening and closing alone must put the dot out.
        OpenPiecesFor(WidgetType.Weapon).StepBack();
        Settle();
        Assert.False(DataTools.HasBetterEquip(Model.Girls[Mio], WidgetType.Weapon));
        LocalUserStorage.showTuijianEquip = false;
    }

    /// <summary>She brings more shots for whatever she fires.</summary>
    [Fact]
    public void A_weapon_in_the_list_has_as_many_shots_as_it_will_have_with_her()
    {
        const int lantern = 30091, master = 15, notice = 5015;
        // This item brings the pilot 15, whose gift is two more shots.
        Give(notice, 1);
        Give(lantern, 2);
        // Without the filter the lantern is listed for both pilots, whatever suits them.
        LocalUserStorage.showTuijianEquip = false;
        var row = DatasManager.Get<WidgetData>(lantern)!;
        var window = OpenPiecesFor(WidgetType.Weapon);
        // The same weapon is shown for two pilots: with Mio it has the row's own number of shots,
        // with the other two more.
        foreach (var (pilot, shots) in new[] { (Mio, row.Clip), (master, row.Clip + 2) })
        {
            // The same window is turned to another mecha without being closed.
            window.ShowPackge(WidgetGroupTools.GetWidgetGroup(Model.Girls[pilot])!, WidgetType.Weapon);
            Settle();
            Hand.Tap(window.GetCellByWidgetId(lantern)!);
            Settle();
            Assert.Contains(ScreenQuery.Texts(), text => text.Contains($"・{shots} 發"));
            var piece = window.selectWidget!;
            // Puts the weapon on in earnest, so that the number in the list can be compared with
            // the one it has when worn.
            Do(ServerManager.ChangeWidget(Model.Girls[pilot].WidgetGroupId, piece.Id, (int)WidgetType.Weapon));
            Assert.Equal(shots, WeaponHandling.Of(Model.Widgets[piece.Id], row).Clip);
        }
    }

    /// <summary>A piece may cost a pilot her suit, which is worth something only while it is on and whole.</summary>
    [Fact]
    public void Whatever_is_promised_as_better_makes_a_pilot_stronger_by_just_that()
    {
        int[] kinds = [30011, 30012, 30013, 30014, 30141, 30142, 30143, 30144, 30081, 30082, 30083, 30084];
        foreach (var kind in kinds)
        {
            Give(kind, 1, WidgetQualityType.R);
            Give(kind, 1, WidgetQualityType.SSR);
        }

        // Taken as a finished list, because the changes below switch suits on and off, and the
        // query would otherwise run over shifting data.
        var suited = Model.Girls.Values.Where(pilot => WidgetGroupTools.GetWidgetSuit(pilot) > 0)
            .Select(pilot => (pilot.Id, pilot.WidgetGroupId)).ToList();
        // Without a pilot in a suit the loop below would check nothing and still pass.
        Assert.NotEmpty(suited);
        foreach (var (pilot, mecha) in suited)
        {
            var promises = 0;
            foreach (var piece in Model.Widgets.Values.Where(piece => piece.WidgetGroupId == "").ToList())
            {
                // Swapping a piece of the suit may switch the suit off. It is switched on again
                // before each trial, so that all trials start from the same power.
                Do(ServerManager.ActivateWidgetGroup(mecha, true));
                var slot = (WidgetType)DatasManager.Get<WidgetData>(piece.WidgetConfigId)!.EquipType;
                var (before, worn) = (PowerOf(mecha), Model.WidgetGroup[mecha].Widgets[slot]);
                // Pieces that promise nothing are skipped. The others carry their gain on in
                // promised, and the power must rise by exactly that much.
                if (DataTools.GetPowerGain(Model.Girls[pilot], slot, piece) is not (> 0 and var promised))
                    continue;
                promises++;
                Do(ServerManager.ChangeWidget(mecha, piece.Id, (int)slot));
                Assert.Equal(before + promised, PowerOf(mecha));
                // Puts the former piece back, so that the gains are measured one by one and don't
                // add up.
                Do(ServerManager.ChangeWidget(mecha, worn, (int)slot));
            }

            // As above, a pilot without a single promise would make the trials empty.
            Assert.NotEqual(0, promises);
            Do(ServerManager.ActivateWidgetGroup(mecha, true));
            var power = PowerOf(mecha);
            Do(ServerManager.AutoEquip(mecha));
            // Choosing automatically may find nothing better, but it must not cost power, for
            // instance by breaking up the suit.
            Assert.True(PowerOf(mecha) >= power);
        }

        static int PowerOf(string mecha) => Model.WidgetGroup[mecha].BattlePower;
    }

    [Fact]
    public void The_window_says_what_a_piece_would_cost_whoever_wears_it()
    {
        OpenInSuits();
        // The first look has both suits on, so the warning stands for Mio and for Sable. After
        // Mio's suit is switched off, Sable's alone is left.
        Look("　套裝會停用");
        Do(ServerManager.ActivateWidgetGroup(Model.Girls[Mio].WidgetGroupId, false));
        Look("");

        void Look(string warning)
        {
            var window = ShowPiecesFor(WidgetType.Lorica);
            var hers = WidgetGroupTools.GetWidgetDictionary(Model.Girls[Sable])![WidgetType.Lorica];
            // The piece on offer is Sable's, and in exchange she would get Mio's. Her loss is
            // therefore her gain from Mio's piece, which is negative.
            var loss = DataTools.GetPowerGain(
                Model.Girls[Sable], WidgetType.Lorica,
                WidgetGroupTools.GetWidgetDictionary(Model.Girls[Mio])![WidgetType.Lorica]);
            Assert.True(loss < 0);
            Hand.Tap(window.GetCellByWidgetId(hers.WidgetConfigId)!);
            Settle();
            // The loss is negated, since the text sets its own minus sign before the number.
            Assert.Contains($"換上以後的戰力{warning}　墨汐 −{-loss:N0}　套裝會停用", ScreenQuery.Texts());
            // The window has to be closed, so that the second look opens it with the suit switched
            // off.
            window.StepBack();
            Settle();
        }
    }

    /// <summary>The hangar, with the pieces for that place of the first mecha.</summary>
    private GarageEquipWin OpenPiecesFor(WidgetType slot)
    {
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
        return ShowPiecesFor(slot);
    }

    /// <summary>
    /// Needs the hangar to be shown already. It can be called again after the window was closed,
    /// which lets a test see how the list has changed.
    /// </summary>
    private GarageEquipWin ShowPiecesFor(WidgetType slot)
    {
        var hangar = OLUIPage.GetUIPage<GaragePage>()!.ui;
        hangar.ShowEquipWindow(slot);
        Settle();
        return hangar.FindWindow<GarageEquipWin>()!;
    }

    /// <summary>The hangar, with the suits of both pilots switched on.</summary>
    private void OpenInSuits()
    {
        // The suits are switched on before the hangar opens, so that it shows their power from the
        // start.
        foreach (var pilot in new[] { Mio, Sable })
            Do(ServerManager.ActivateWidgetGroup(Model.Girls[pilot].WidgetGroupId, true));
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
    }

    /// <summary>
    /// Takes the first piece of that kind that nobody wears, so Give has to come before it, and
    /// First throws if none is left. Repeated calls for one kind hand out different pieces.
    /// </summary>
    private void PutOn(int pilot, WidgetType slot, int kind)
    {
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == kind && piece.WidgetGroupId == "");
        Do(ServerManager.ChangeWidget(Model.Girls[pilot].WidgetGroupId, piece.Id, (int)slot));
    }
}
