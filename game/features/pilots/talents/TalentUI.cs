/*
 * Shows one floor of the tower at a time and lets the player move between floor 1 and BottomLayer.
 * RefreshData takes the pilot and opens the floor that she has reached; Refresh redraws what
 * depends on pg and talentLayerIndex, so it has to follow a change of either. Buttons and drags go
 * through Climb, which slides the spare floor in and swaps it with the shown one. Lamps and
 * btn_atuo go through Ask, whose page calls back once the talents are lit, and the pilot's record
 * is then read anew.
 */
namespace Tideward.Features.Pilots;

/// <summary>The floor that is shown, the buttons up and down, and the pilot who climbs.</summary>
public sealed class TalentUI : BaseUI
{
    private const int TopText = 10023010, OpenedText = 10014033, DarkText = 10014034, FullText = 10014035;
    private const float FloorHeight = 492;
    private const float ClimbSeconds = 0.45f, PowerSeconds = 0.5f;
    private const float LeastDrag = 12;

    /// <summary>The player sees this many floors above the one that the pilot has reached.</summary>
    private const int FloorsInSight = 2;

    private static readonly Color Here = Palette.Buoy, Dark = Color.FromHex(0x4B5B88);
    private static readonly Color Pale = Palette.TextOnDarkSoft;
    private static readonly Color[] Lit = [Color.FromHex(0xF0E8D8), Color.FromHex(0xEE5642)];

    [Part] public Button btn_back = null!, btn_atuo = null!;

    [Part] private Button btn_info = null!, btn_nextTalent = null!, btn_backTalent = null!, btn_shop = null!;
    [Part] private TalentFloor skillCanvasGroup1 = null!, skillCanvasGroup2 = null!;
    [Part] private PilotCell girlIcon = null!;
    [Part] private Label girlName = null!, level = null!, power = null!, currentPoint = null!, suipianNum = null!;
    [Part] private Label itemName = null!;
    [Part] private Label nextDescTxt1 = null!;
    [Part] private Image suipianIcon = null!;
    [Part] private Node image_star = null!;
    [Part("tower")] private Node[] tower = [];

    private ProtoGirl pg = null!;
    private GirlData gd = null!;
    private int talentLayerIndex;
    private DragTools dragTools = null!;
    private Routine? climbing;

    /// <summary>The first lamp of the floor, at which the lesson points.</summary>
    public Node FirstIcon => skillCanvasGroup1.Icons[0].Node;

    /// <summary>
    /// A pilot without a row in TalentSpecialData may climb the whole tower.
    /// </summary>
    private int LayerLimit => DatasManager.TryGet1<TalentSpecialData>(pg.Id)?.TalentOpen ?? TalentTools.Layers;

    /// <summary>
    /// This is the highest floor that can be looked at, not the lowest. Having reached floor 3 she
    /// can see up to 5, or up to 4 if her limit is 4.
    /// </summary>
    private int BottomLayer => Math.Min(Math.Min(TalentTools.Layers, TalentTools.ReachedLayer(pg) + FloorsInSight), LayerLimit);

    /// <summary>The floor that she looks at.</summary>
    public override object? Place
    {
        get => talentLayerIndex;
        set
        {
            // A kept floor may be out of sight for this pilot, so it is lowered to BottomLayer.
            // That reads pg, so RefreshData must have run before.
            talentLayerIndex = Math.Min((int)value!, BottomLayer);
            Refresh();
        }
    }

    public override void RefreshData(object? data)
    {
        pg = DataCenter.Data.Girls[((TalentPage.Climb)data!).Pilot];
        gd = DatasManager.Get<GirlData>(pg.Id)!;
        girlIcon.Show(pg);
        girlName.Text = gd.Name;
        level.Text = $"LV {pg.Level}";
        foreach (var (index, star) in image_star.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = index < pg.StarLevel ? 1 : 0;
        power.SetNumber(WidgetGroupTools.GetWidgetGroup(pg)?.BattlePower ?? 0);
        talentLayerIndex = TalentTools.ReachedLayer(pg);
        // The second floor is only needed while climbing; ClimbTo turns it on.
        skillCanvasGroup2.Node.Active = false;
        Refresh();
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_info.OnClick = _ => OLUIPage.ShowPage<TalentInfoAlertPage>(pg);
        btn_nextTalent.OnClick = _ => Climb(1);
        btn_backTalent.OnClick = _ => Climb(-1);
        btn_shop.OnClick = _ => ShopPage.OpenAt(ShopUI.StubTab);
        btn_atuo.OnClick = _ => Ask([.. TalentTools.TalentsOf(talentLayerIndex)]);
        dragTools = new DragTools { dragOnUI = true, onDragMove = (from, to) => Drag(to.Y - from.Y) };
        skillCanvasGroup1.Chosen = skillCanvasGroup2.Chosen = talent => Ask([talent]);
    }

    protected override void OnStep()
    {
        base.OnStep();
        // Without this check, a drag over an open popup would also change the floor behind it.
        if (page is { IsIdle: true } && OLUIRoot.Create().popupCount == 0)
            dragTools.Update();
    }

    private void Drag(float way)
    {
        // Short movements are ignored, so that a slightly slipping tap isn't a climb: -20 goes one
        // floor up, 20 one floor down, and 12 or less does nothing.
        if (MathF.Abs(way) > LeastDrag)
            Climb(way < 0 ? 1 : -1);
    }

    private void Refresh()
    {
        skillCanvasGroup1.Show(pg, gd, talentLayerIndex);
        currentPoint.SetNumber(TalentTools.PointsOf(pg));
        ShowCost();

        var isFull = TalentTools.CountOf(pg, talentLayerIndex) == TalentRewardData.PerLayer;
        // The limit is tested first, so the floor above is never asked for where there is none to
        // climb to. After that, a floor that isn't full counts before anything about the next one.
        nextDescTxt1.TextId = talentLayerIndex >= LayerLimit ? TopText
            : !isFull ? FullText
            : pg.TalentID is { Count: > 0 } || TalentTools.CountOf(pg, talentLayerIndex + 1) > 0 ? OpenedText
            : DarkText;
        // Lighting in one go is offered only on the floor that she has reached, and only if at
        // least one dark lamp there is ready.
        btn_atuo.Interactable = !isFull && talentLayerIndex == TalentTools.ReachedLayer(pg)
            && TalentTools.TalentsOf(talentLayerIndex)
                .Any(id => !DataTools.JugeTalentActive(pg, id) && TalentTools.IsReady(pg, id));
        btn_nextTalent.Interactable = talentLayerIndex < BottomLayer;
        btn_backTalent.Interactable = talentLayerIndex > 1;

        // The top floor is the first child.
        foreach (var (index, storey) in tower.Index())
        {
            // With ten storeys, child 0 is floor 10 and child 9 is floor 1. The floor in view
            // takes its colour before a full one does.
            var floor = tower.Length - index;
            var isLit = TalentTools.CountOf(pg, floor) == TalentRewardData.PerLayer;
            storey.Require<Image>("Face").Color = floor == talentLayerIndex ? Here : isLit ? Lit[floor % 2] : Dark;
            storey.Require<Label>("Number").Color = floor == talentLayerIndex || isLit ? Palette.Text : Pale;
        }
    }

    /// <summary>What the lamps of this floor take. Where that is the pilot's own item, more can be bought.</summary>
    private void ShowCost()
    {
        // The first lamp stands for the floor, and the last entry of its price for the item that
        // is shown.
        var cost = Prices.Talent(TalentTools.TalentsOf(talentLayerIndex).First(), pg.Id).LastOrDefault().Id;
        if (DatasManager.TryGet1<ItemData>(cost) is { } item)
            (suipianIcon.Sprite, itemName.Text) = (Game.Load<Sprite>(item.Icon), item.Name);
        suipianNum.SetNumber(DataTools.GetItemNum(cost));
        // Without a row the right side is null, which equals no id, so the shop button stays
        // hidden.
        btn_shop.Node.Active = cost == DatasManager.TryGet1<TalentSpecialData>(pg.Id)?.SpecialItem;
    }

    private void Climb(int way)
    {
        var next = talentLayerIndex + way;
        // A press during a running climb is dropped, not queued, since a second climb would move
        // the same two floors.
        if (climbing is not { IsDone: false } && next >= 1 && next <= BottomLayer)
            climbing = Run(ClimbTo(next, way));
    }

    private IEnumerator<Wait> ClimbTo(int next, int way)
    {
        // The lock is held across the wait and released when the routine ends, so no lamp can be
        // pressed while the floors are moving.
        using var inputLock = OLUIRoot.LockInput();
        var (left, entered) = (skillCanvasGroup1, skillCanvasGroup2);
        entered.Node.Active = true;
        entered.Show(pg, gd, next);
        var climb = Tween.To(0, 1, ClimbSeconds, share =>
        {
            // On the way up the new floor moves from y 492 to 0 while the old one moves from 0 to
            // -492; on the way down the signs are turned round.
            left.Box.At = new Vector2(0, -way * share * FloorHeight);
            entered.Box.At = new Vector2(0, way * (1 - share) * FloorHeight);
        }).On(this).Eased(Ease.InOutCubic).InRealTime();
        yield return Wait.Until(() => !climb.IsPlaying);
        // After the swap skillCanvasGroup1 is again the floor in view, which Refresh, Ask and
        // FirstIcon count on. The index changes only now, together with it.
        left.Node.Active = false;
        (skillCanvasGroup1, skillCanvasGroup2) = (entered, left);
        talentLayerIndex = next;
        Refresh();
    }

    private void Ask(int[] talents) =>
        OLUIPage.ShowPage<TalentUnLockAlertPage>(new TalentUnLockAlertPage.Request(pg, gd, talents, () =>
    {
        // The old record is kept to find the lamps that are lit now and weren't before; if both
        // names held the same object, none would flare. Refresh must come before Light, and needs
        // the new pg.
        var before = pg;
        pg = DataCenter.Data.Girls[pg.Id];
        Refresh();
        power.DONumber(WidgetGroupTools.GetWidgetGroup(pg)?.BattlePower ?? 0, PowerSeconds)?.InRealTime();
        skillCanvasGroup1.Light(TalentTools.TalentsOf(talentLayerIndex)
            .Where(id => DataTools.JugeTalentActive(pg, id) && !DataTools.JugeTalentActive(before, id)));
    }));
}
