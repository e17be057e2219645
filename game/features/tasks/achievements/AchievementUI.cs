/*
 * Shows the achievements under tabs for type and kind, and claims their rewards. RefreshData reads
 * the views and clicks a type, ShowType then builds the kinds and clicks one, and ShowSubType
 * fills the list. Claims run as coroutines and end in the award page, whose closing reads the
 * views again and moves the cells. The tabs are looked up by index, so types and subTypes must
 * keep the order of their toggles.
 */
namespace Tideward.Features.Tasks;

/// <summary>The rope with its knots, by what they are about.</summary>
public sealed class AchievementUI : BaseUI
{
    private const int NothingText = 10010908, AllText = 10010095, SeasonText = 10010295;
    private const int KnotSound = 100330000;
    private const float CellsPerSecond = 10, MoveSeconds = 0.25f, CountSeconds = 0.3f;
    private const float CheerSeconds = 0.3f, CheerSwell = 0.16f;

    [Part] public Button backButton = null!, oneclickpickupButton = null!;
    [Part] private Label achievementPointText = null!;
    [Part] private ToggleGroupHandler typeToggleGroupHandler = null!, subTypeToggleGroupHandler = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Box line = null!;
    [Part] private Image[] crew = [];

    private List<AchievementDataView> all = [];
    private List<AchievementType> types = [];
    private List<AchievementSubType> subTypes = [];

    /// <summary>
    /// An index below 0 counts as the first tab. The list of types must not be empty here, or the
    /// indexer throws.
    /// </summary>
    private AchievementType Type => types[Math.Max(typeToggleGroupHandler.CurrentIndex, 0)];

    private static int Points => DataTools.GetItemNum(DataTools.GetSystemId("成就点数"));

    public override void RefreshData(object? data)
    {
        all = AchievementDataView.All;
        achievementPointText.SetNumber(Points, "N0");
        var aboard = DataCenter.Data.Girls.Keys.ToList();
        foreach (var (place, pilot) in crew.Index())
        {
            // Places beyond the number of pilots are hidden, and pilots beyond the number of
            // places are not shown.
            pilot.Node.Active = place < aboard.Count;
            if (pilot.Node.Active)
                pilot.Sprite = SmallPilot.Of(aboard[place]);
        }

        // The achievements of a season come last, and go with it.
        List<AchievementType> present =
            [.. all.Select(knot => knot.Row.AchievementType).Distinct()
                .OrderBy(type => type == AchievementType.None).ThenBy(type => type)];
        if (!types.SequenceEqual(present))
        {
            types = present;
            // With the handler off, nothing that is selected while the buttons are registered can
            // set off ShowType.
            typeToggleGroupHandler.action = null;
            typeToggleGroupHandler.RegisterButton([.. types.Select(NameOf)], autoSelect: -1);
            typeToggleGroupHandler.action = _ => ShowType();
        }

        // Null opens the first type, anything else the tab of the season, which stands under None.
        typeToggleGroupHandler.Click(data is null ? 0 : types.IndexOf(AchievementType.None), mute: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        backButton.OnClick = _ => OLUIPage.ClosePage(page);
        oneclickpickupButton.OnClick = _ => Run(ReceiveAllRequest());
        // The list hands over plain objects, so the cast relies on ShowSubType putting only these
        // views into it.
        loopList.DataChangeCallback = (cell, knot) =>
            cell.Get<AchievementTemplate>()!.Refresh((AchievementDataView)knot, chosen => Run(Receive(chosen)));
    }

    /// <summary>The rope moves with its knots.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        var length = loopList.cell!.Get<Box>()!.Size.X;
        line.At = line.At with { X = loopList.Box.At.X % length + loopList.edge.X - length };
    }

    /// <summary>The first tab within it shows all. The one that was chosen last is chosen again, also at the next visit.</summary>
    private void ShowType()
    {
        // None stands for all kinds and is put first by hand, so it is filtered out of the rest to
        // appear only once.
        subTypes =
        [
            AchievementSubType.None,
            .. all.Where(knot => knot.Row.AchievementType == Type).Select(knot => knot.Row.AchievementSubType)
                .Distinct().Where(type => type != AchievementSubType.None),
        ];
        // A single entry leaves nothing to choose, so the row is hidden, but its tab is still
        // clicked below because that click fills the list.
        subTypeToggleGroupHandler.Node.Active = subTypes.Count > 1;
        subTypeToggleGroupHandler.action = null;
        subTypeToggleGroupHandler.RegisterButton(
        [
            DataTools.GetLanguageString(AllText),
            .. subTypes.Skip(1).Select(type => DatasManager.DataUtils.GetEnumString(type) ?? ""),
        ],
            autoSelect: -1);
        subTypeToggleGroupHandler.action = tab =>
        {
            // The kind is noted and not the tab's index, since the same kind can stand at another
            // index under another type.
            LastTabs.Note(nameof(AchievementUI), (int)subTypes[tab]);
            ShowSubType(animate: true);
        };
        subTypeToggleGroupHandler.Click(subTypes.IndexOf((AchievementSubType)LastTabs.Of(nameof(AchievementUI))), mute: true);
    }

    private static string NameOf(AchievementType type) => type == AchievementType.None
        ? DataTools.GetLanguageString(SeasonText)
        : DatasManager.DataUtils.GetEnumString(type) ?? "";

    /// <summary>Those of the type that is open, and of a kind within it, or of all.</summary>
    private IEnumerable<AchievementDataView> KnotsOf(AchievementSubType kind) => all.Where(knot =>
        knot.Row.AchievementType == Type && (kind == AchievementSubType.None || knot.Row.AchievementSubType == kind));

    private void ShowSubType(bool animate)
    {
        var chosen = subTypes[Math.Max(subTypeToggleGroupHandler.CurrentIndex, 0)];
        // Ready ones come first, then unfinished, then claimed. OrderBy is stable, so the order of
        // the table holds within each rank.
        loopList.data = KnotsOf(chosen).OrderBy(knot => knot.Rank).ToList();
        RefreshNewPoint();
        if (!animate)
            return;
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsPerSecond);
    }

    private void RefreshNewPoint()
    {
        // Zip pairs types and toggles by position and stops at the shorter of the two.
        foreach (var (type, toggle) in types.Zip(typeToggleGroupHandler.toggles))
            toggle.Node.Find("newPoint")!.Active =
                all.Exists(knot => knot.Row.AchievementType == type && knot.State == RewardGetState.Completed);
        foreach (var (kind, toggle) in subTypes.Zip(subTypeToggleGroupHandler.toggles))
            toggle.Node.Find("newPoint")!.Active = KnotsOf(kind).Any(knot => knot.State == RewardGetState.Completed);
        // Looks at all types, not only the open one, just as claiming everything does.
        oneclickpickupButton.Interactable = all.Exists(knot => knot.State == RewardGetState.Completed);
    }

    private IEnumerator<Wait> Receive(AchievementDataView knot)
    {
        // Claim differs between ordinary and event achievements, so the view brings its own. If
        // the request fails, the page stays as it is.
        var request = knot.Claim();
        yield return request;
        if (request.IsSuccess())
            GetAwardAnimation(DataCenter.Data.protoView);
    }

    /// <summary>A step that is taken may leave the next one ready.</summary>
    private IEnumerator<Wait> ReceiveAllRequest()
    {
        // Reads the views anew at each call, because the field still holds the state from before
        // the claims. Null means that nothing is ready.
        yield return Wait.For(ClaimAll.Run(
            () => AchievementDataView.All.Find(knot => knot.State == RewardGetState.Completed)?.Claim()));
        if (DataCenter.Data.protoView.Count == 0)
            UGUITools.Tell(NothingText);
        else
            GetAwardAnimation(DataCenter.Data.protoView);
    }

    /// <summary>The pilots on the page are glad, one after the other.</summary>
    private void Cheer()
    {
        foreach (var (place, pilot) in crew.Index().Where(each => each.Item.Node.Active))
        {
            pilot.Sprite = SmallPilot.Of(
                DataTools.GetGirlSkinDataByGrilId(DataCenter.Data.Girls.Keys.ElementAt(place)), isGlad: true);
            // Each place starts 0.15 seconds after the one before it. The sine lifts the size from
            // 1 to 1.16 at half time and back to 1.
            Tween.To(0, 1, CheerSeconds, way => pilot.Box.Swell = 1 + MathF.Sin(way * MathF.PI) * CheerSwell)
                .After(CheerSeconds * place / 2).On(pilot).InRealTime();
        }
    }

    private void GetAwardAnimation(List<ProtoViewItem> gained)
    {
        Game.Play(KnotSound);
        // Set before the award page is shown. The new points and order wait until it closes, so
        // that the player sees them change.
        AwardAlertPage.closeBack = () =>
        {
            achievementPointText.DONumber(Points, CountSeconds);
            Cheer();
            // The old places must be noted before the data is replaced. The group is the key,
            // since the views are new objects and the step may have moved on.
            loopList.CacheOldIndex(knot => ((AchievementDataView)knot).Row.AchieveGroup);
            all = AchievementDataView.All;
            ShowSubType(animate: false);
            loopList.PlayCellMoveAnim(null, MoveSeconds);
        };
        OLUIPage.ShowPage<AwardAlertPage>(gained);
    }
}
