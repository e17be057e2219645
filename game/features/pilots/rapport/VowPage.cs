namespace Tideward.Features.Pilots;

/// <summary>
/// At the counter where those who sail together sign. The clerk reads the contract, the pilot answers, and it is stamped. When it
/// is seen again, it can be left at any time.
/// </summary>
public sealed class VowPage : OLUIPage<VowUI>
{
    public VowPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = nameof(VowPage);
        destoryOnDisable = true;
    }

    protected override bool IsPassing => true;

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.GoOn();

    /// <param name="IsReplay">The pilot has signed before.</param>
    public sealed record Ceremony(GirlData Pilot, bool IsReplay);
}

/// <summary>The two pilots, and the paper between them.</summary>
public sealed class VowUI : BaseUI
{
    private const int ClerkText = 10013277, FirstLineText = 10013278, Lines = 4;
    private const int StampSound = 100270000;
    private const float StampSeconds = 0.3f, StampSize = 2.6f;

    private const int Clerk = 14, Deputy = 13;

    [Part] private CampSunset bg = null!;
    [Part] private PilotFigure figure = null!;
    [Part] private PilotPicture clerk = null!;
    [Part] private PilotPicture[] friends = [];
    [Part] private Button nextBtn = null!, replayHint = null!;
    [Part("line")] private TextAnimation line = null!;
    [Part] private Image stamp = null!;

    private VowPage.Ceremony ceremony = null!;
    private int dialogCounter;

    /// <summary>朱印 works at window three. When she signs herself, 墨汐 reads the contract to her.</summary>
    public static int ReaderFor(GirlData pilot) => pilot.ID == Clerk ? Deputy : Clerk;

    public override void RefreshData(object? data)
    {
        ceremony = (VowPage.Ceremony)data!;
        bg.Show(ceremony.Pilot, atOnce: true);
        figure.Show(DataTools.GetVowGirlSkinDataByGrilId(ceremony.Pilot.ID)!, 0);
        figure.Mood = Mood.Calm;
        var reader = ReaderFor(ceremony.Pilot);
        clerk.Show(BasicSkinOf(reader));
        foreach (var (place, friend) in friends.Index())
            friend.Show(BasicSkinOf(ceremony.Pilot.GirlID.ElementAtOrDefault(place)), Mood.Smile);
        replayHint.Node.Active = ceremony.IsReplay;
        stamp.Alpha = 0;
        dialogCounter = 0;
        line.SetDialogName($"{DataTools.GetLanguageString(ClerkText)}・{DatasManager.Get<GirlData>(reader)?.Name}");
        GoOn();
    }

    /// <summary>The first tap completes a line, the next goes on.</summary>
    public void GoOn()
    {
        if (line.IsTyping)
        {
            line.SetFullText();
        }
        else if (dialogCounter < Lines)
        {
            line.PlayText(DataTools.GetLanguageString(FirstLineText + dialogCounter++));
        }
        else if (dialogCounter == Lines)
        {
            dialogCounter++;
            Stamp();
        }
        else
        {
            // The uniform is the pilot's to keep.
            OLUIPage.ClosePage(page);
            if (DataCenter.Data.protoView.Count > 0)
                OLUIPage.ShowPage<AwardAlertPage>();
        }
    }

    public void StepBack()
    {
        if (ceremony.IsReplay)
            OLUIPage.ClosePage(page);
        else
            GoOn();
    }

    protected override void OnCreate()
    {
        nextBtn.OnClick = _ => GoOn();
        replayHint.OnClick = _ => StepBack();
    }

    private static GirlSkinData? BasicSkinOf(int pilot) =>
        DatasManager.TryGet1<GirlSkinData>(DatasManager.TryGet1<GirlData>(pilot)?.BasicSkin ?? 0);

    private void Stamp()
    {
        line.Node.Active = false;
        Game.Play(StampSound);
        Tween.To(0, 1, StampSeconds, share =>
        {
            stamp.Alpha = share;
            stamp.Node.LocalScale = Vector3.One * Maths.Lerp(StampSize, 1, share);
        }).On(stamp).Eased(Ease.InCubic).InRealTime().OnComplete(() =>
        {
            figure.Pose();
            figure.Mood = clerk.Mood = Mood.Joy;
            Array.ForEach(friends, friend => friend.Mood = Mood.Joy);
            figure.Speak(VoiceInner._friendship);
        });
    }
}
