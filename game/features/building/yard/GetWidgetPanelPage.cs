/*
 * Opens crates before the player, one piece at a time, with a list of them all for those who skip.
 * RefreshData starts the coroutine ShowAll, which runs the whole scene: it calls Display for a
 * piece, waits for a tap, and goes on to the next or to ShowList. The buttons do no more than set
 * isTapped and isSkipped; ShowAll reads and clears them, and it alone closes the page once the
 * pieces have been seen.
 */
namespace Tideward.Features.Building;

/// <summary>The moment in which a crate opens. Shown with the pieces that were in it.</summary>
public sealed class GetWidgetPanelPage : OLUIPage<GetWidgetPanelUI>
{
    public GetWidgetPanelPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/RecruitWidgetUI/GetWidgetPanel";
        destoryOnDisable = true;
    }

    protected override bool IsPassing => true;

    protected override bool OnlyTells => true;

    /// <summary>
    /// Going back counts as a tap, just as going on does. It does not close the page, so no piece
    /// can be passed over unseen.
    /// </summary>
    public override void StepBack() => ui.closeBtn.Press();

    public override void StepOn() => ui.closeBtn.Press();
}

/// <summary>
/// Reveals one piece after another, in the colour of its quality. An impatient player can see them all at once.
/// </summary>
public sealed class GetWidgetPanelUI : BaseUI
{
    private const int OpenSound = 100320000, QualitySound = 100291000, SoundsApart = 100;
    private const float SheetMargins = 46, LeastSheet = 130, MostSheet = 460;
    private const float HurrySpeed = 3, ListSeconds = 1, CellGap = 0.05f;

    /// <summary>By quality: N, R, SR, SSR, UR.</summary>
    public Color[] lights = [];

    [Part] public Button closeBtn = null!;
    [Part] private Button btn_skip = null!;
    [Part] private Node OBJ_wupin = null!, container = null!, cells = null!, goodlight = null!, suiteffect = null!;
    [Part("OBJ_wupin")] private StateMachine motion = null!;
    [Part] private BackPackCell listCell = null!;
    [Part] private Image openlight = null!;
    [Part] private Image picture = null!;
    [Part] private Label pieceName = null!, quality = null!, level = null!;
    [Part] private NormalWidgetAttribute normalWidgetAttribute = null!;
    [Part("Sheet")] private Box sheet = null!;
    [Part("Sheet")] private Button words = null!;
    [Part("Sheet/normalWidgetAttribute/Viewport/Content")] private Box attributes = null!;

    /// <summary>
    /// Set by the buttons and used up by ShowAll. A tap is cleared after each use so that it counts
    /// once, while a skip stays set until the next ShowAll.
    /// </summary>
    private bool isTapped, isSkipped;

    private bool IsRevealed => motion.Current().NormalizedTime >= 1;

    public override void RefreshData(object? data)
    {
        if (data is List<ProtoWidget> pieces)
            Run(ShowAll(pieces));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The sheet lies apart from the close button, so a tap on the words is made to count too.
        closeBtn.OnClick = words.OnClick = _ => isTapped = true;
        btn_skip.OnClick = _ => isSkipped = true;
    }

    /// <summary>The sheet is as high as what is written on it, which the layout finds out.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        // Text 200 high gives a sheet of 246. Text 60 high is raised from 106 to 130, and text 500
        // high is cut from 546 to 460.
        var height = Math.Clamp(attributes.Rect.Height + SheetMargins, LeastSheet, MostSheet);
        if (sheet.Size.Y != height)
            sheet.Size = sheet.Size with { Y = height };
    }

    private IEnumerator<Wait> ShowAll(List<ProtoWidget> pieces)
    {
        isSkipped = false;
        container.Active = false;
        OBJ_wupin.Active = true;
        // A single piece leaves nothing to skip to.
        btn_skip.Node.Active = pieces.Count > 1;
        foreach (var piece in pieces)
        {
            Display(piece);
            isTapped = false;
            // Left by a skip, or by a tap after the reveal has ended. A tap during the reveal only
            // hurries it, and then the loop waits for another; from SSR upwards such a tap has no
            // effect.
            while (!isSkipped && !(isTapped && IsRevealed))
            {
                // The best ones are worth waiting for.
                if (isTapped && piece.QualityType < WidgetQualityType.SSR)
                    Game.instance.Run(AnimatorUtils.SpeedToEnd(motion, HurrySpeed, 1));
                // Cleared before the wait, or the same tap would satisfy it at once, again and
                // again, and would also dismiss the piece when the reveal ended.
                isTapped = false;
                yield return Wait.Until(() => isTapped || isSkipped);
            }

            if (isSkipped)
                break;
        }

        if (isSkipped)
        {
            ShowList(pieces);
            // Taps in the first second are dropped, so that hurried tapping does not close the
            // list before it can be read.
            yield return Wait.RealSeconds(ListSeconds);
            isTapped = false;
            yield return Wait.Until(() => isTapped);
        }

        OLUIPage.ClosePage(page);
    }

    private void Display(ProtoWidget piece)
    {
        var row = DatasManager.Get<WidgetData>(piece.WidgetConfigId)!;
        // A quality beyond the last colour uses the last one. At least one colour must be set,
        // since an empty array would give the index -1.
        var rank = Math.Min((int)piece.QualityType, lights.Length - 1);
        picture.Sprite = Game.Load<Sprite>(row.Icon_Large);
        (pieceName.Text, quality.Text, level.Text) = (row.Name, piece.QualityType.ToString(), PieceFace.LevelOf(piece));
        quality.Color = openlight.Color = lights[rank];
        goodlight.Active = piece.QualityType >= WidgetQualityType.SR;
        suiteffect.Active = row.SuitID != 0;
        normalWidgetAttribute.RefreshAttribute(piece);
        motion.Play(ViewMotion.Show);
        Game.Play(OpenSound);
        // The sounds lie 100 apart by quality, so a quality of 3 plays 100291300.
        Game.Play(QualitySound + SoundsApart * (int)piece.QualityType);
    }

    private void ShowList(List<ProtoWidget> pieces)
    {
        OBJ_wupin.Active = btn_skip.Node.Active = false;
        container.Active = true;
        // Emptied first, as the cells are added to whatever the node already holds.
        UGUITools.ClearChild(cells);
        foreach (var piece in pieces)
        {
            var cell = UGUITools.CloneUIGameObject(listCell, cells);
            cell.Refresh(piece);
            cell.button.OnClick = _ => OLUIPage.ShowPage<EquipTipsPage>(piece);
        }

        AnimatorUtils.PlayCellAnim(cells, CellGap, CellGap);
    }
}
