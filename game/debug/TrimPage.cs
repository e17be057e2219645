/*
 * Opens a page of trimmings and shows what each does to the widget it dresses. The view makes its
 * texture in OnCreate, then fills two lists and binds the buttons in OnStart; one button sets off
 * a whole row of effects through SetToWork. OnLateStep redraws the sound bars from the current
 * samples. The view changes a static screen setting while it is open, so OnDestroy puts that back
 * besides unloading the texture.
 */
namespace Tideward.Debugging;

/// <summary>Shows the trimmings that dress other widgets, a card for each kind, for developers and for their tour.</summary>
public sealed class TrimPage : OLUIPage<TrimView>
{
    public TrimPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = nameof(TrimView);
}

/// <summary>Sets every trimming to work when its button is pressed, and writes what they report in the corner.</summary>
public sealed class TrimView : BaseUI
{
    private const string Story = "海每天退一點。追著海走的人，把家裝上了腳。";
    private const int Lines = 12;
    private const float WaveHeight = 120;
    private const int Notch = 24;

    [Part] private Label status = null!, shaken = null!, growing = null!;
    [Part] private Button work = null!, figure = null!, remind = null!, shortNote = null!, longNote = null!, update = null!;
    [Part] private ScrollView faded = null!;
    [Part] private ScrollViewAnima arriving = null!;
    [Part] private RawImage tiles = null!;
    [Part] private ImageMaterialOffestChanger slid = null!;
    [Part] private UGUITransformEvent stack = null!;
    [Part] private WidthExpand expand = null!;
    [Part] private SetLabelSize cramped = null!;
    [Part] private SizeChecker measured = null!;
    [Part] private SpriteSaver saved = null!;
    [Part] private SoundDisplayer wave = null!;
    [Part] private Box[] bars = [];
    [Part] private DragBtn pulled = null!;
    [Part] private UIFullScreenHit anywhere = null!;
    [Part] private SpineColorChange dyed = null!, flickering = null!;
    [Part] private Node leader = null!, brief = null!, mover = null!, dock = null!, listened = null!;

    /// <summary>
    /// Read when the view is constructed, before SetToWork can overwrite the static setting, so
    /// that OnDestroy can restore the device's own value.
    /// </summary>
    private readonly int ownNotch = StrangeScreenConfig.BorderOffseX;
    private int taps;

    protected override void OnCreate() => tiles.Texture = slid.Node.Get<RawImage>()!.Texture = GadgetView.FourColours();

    protected override void OnStart()
    {
        FillLists();
        BindAlerts();
        work.OnClick = _ => SetToWork();
        figure.OnClick = _ => status.Text = "點到她了";
        pulled.OnDrag = _ => status.Text = "拉出去了";
        EventTriggerListener.Get(listened).onClick = _ => status.Text = "聽到了";
        anywhere.action = () => anywhere.Node.Get<Label>()!.Text = $"全畫面 {++taps} 下";
    }

    protected override void OnLateStep()
    {
        // The root lifts quiet sounds so that they still show: a sample of 0.04 gives 4 + 0.2 ×
        // 120 = 28, and silence leaves 4. The sign is dropped first, since a root of a negative
        // number is NaN. There must be at least as many samples as bars.
        for (var bar = 0; bar < bars.Length; bar++)
            bars[bar].Height = 4 + MathF.Sqrt(MathF.Abs(wave.samples[bar])) * WaveHeight;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Tiles and slid share this texture, so it is unloaded once.
        tiles.Texture?.Unload();
        StrangeScreenConfig.BorderOffseX = ownNotch;
    }

    private void FillLists()
    {
        var rows = arriving.Node.Get<ScrollView>()!.Content.Node;
        for (var line = 1; line <= Lines; line++)
        {
            // Both lists get the same row in each pass, one to show the fading and one the
            // arrival.
            foreach (var list in (ReadOnlySpan<Node>)[faded.Content.Node, rows])
                UGUITools.CloneUIGameObject("TrimRow", list)!.GetBelow<Label>()!.Text = $"第 {line} 則航海日誌";
        }
        // Comes after the loop, since rows added later would not be among the children it
        // refreshes.
        arriving.RefreshChildren();
    }

    private void BindAlerts()
    {
        remind.OnClick = _ => OLUIPage.ShowPage<GeneralAlertPageWithToggle>(new GeneralAlertWithToggleData
        {
            Title = "",
            Msg = Story,
            Ok = "",
            toggleText = "今天不再詢問",
            RemindAction = isOn => status.Text = isOn ? "不再詢問" : "照常詢問",
        });
        shortNote.OnClick = _ => UGUITools.ShowVestaAlert(Story, "確定", "取消", cancelEvent: () => status.Text = "取消了");
        // Twelve lines of the story, to show how the alert copes with a long text.
        longNote.OnClick = _ => UGUITools.ShowVestaAlert(string.Join('\n', Enumerable.Repeat(Story, Lines)));
        update.OnClick = _ => OLUIPage.ShowPage<DownloadPage>();
    }

    private void SetToWork()
    {
        TextShake.Begin(shaken);
        // Adds to the present offset, so each press slides the picture on by another quarter; the
        // leader's 60 below adds up in the same way. The alpha, the parent and the notch are set
        // outright, so pressing again leaves them as they are.
        slid.offest += new Vector2(0.25f, 0);
        stack.SetTransform1();
        growing.Text = "字變長，底也跟著變長";
        expand.Expand();
        cramped.ResetLabelSize();
        measured.SetSize();
        saved.Node.Get<Image>()!.Sprite = saved.GetSprite("ui_star_on");
        leader.Get<Box>()!.At += new Vector2(60, 0);
        leader.Get<Group>()!.Alpha = 0.4f;
        brief.Active = true;
        mover.SetParent(dock);
        wave.Node.Get<SoundSource>()!.Play();
        dyed.Enabled = flickering.Enabled = true;
        // This is static and outlives the view, so it stays in force until OnDestroy writes
        // ownNotch back.
        StrangeScreenConfig.BorderOffseX = Notch;
    }
}
