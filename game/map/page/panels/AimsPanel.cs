/*
 * Runs a sheet that slides in from the side with the aims of a stage. Show fills it and leaves it
 * hidden. Toggle, Fold and Introduce all go through Slide, which alone changes IsOpen and with it
 * the pause, the camera's shift and the tween. Show must come first, because Slide needs its
 * stage, map and hiddenAt.
 */
namespace Tideward.Map;

/// <summary>
/// What wins the map and what loses it, its stars and its rewards. While it is open the map moves aside, and time stands still.
/// </summary>
public sealed class AimsPanel : Component
{
    private const float SlideSeconds = 0.25f, ShownSeconds = 3, ShownAt = 28;

    private NavController map = null!;
    private StageData stage = null!;
    private float hiddenAt;

    [Part("Sheet")] private Box sheet = null!;
    [Part] private Label winText = null!, loseText = null!;
    [Part] private StarTasks stars = null!;
    [Part] private Node gains = null!;
    [Part] private MapClue clue = null!;
    [Part] private Node dropoutItems = null!;
    [Part] private BackPackCell dropoutItemTemplate = null!;
    [Part] private Toggle showMessageToggle = null!;
    [Part] private Button foldButton = null!;

    public bool IsOpen { get; private set; }

    public void Show(StageData played, NavController shown)
    {
        (stage, map) = (played, shown);
        winText.Text = MapTexts.Condition(stage, win: true);
        clue.Show(map.prefabChecker, stage.Disc);
        loseText.Text = MapTexts.Condition(stage, win: false);
        stars.Node.Active = stage.SceneType is SceneType.StoryMission or SceneType.CharacterStory;
        gains.Active = !stars.Node.Active;
        stars.Show(stage, stage.GetStarMark());
        StageInfoBox.ShowGains(gains, stage);
        BackPackCell.Fill(dropoutItems, dropoutItemTemplate, Goods.Promised(stage.AwardProview.Take(4), stage.Drop));
        // Set before the handler is added, so that this first assignment isn't written back to the
        // storage.
        showMessageToggle.IsOn = LocalUserStorage.showLeftPanelTag;
        showMessageToggle.Changed += isOn =>
        {
            LocalUserStorage.showLeftPanelTag = isOn;
            LocalUserStorage.Flush();
        };
        foldButton.OnClick = _ => Fold();
        // The sheet's whole width and 40 more: one that is 400 wide waits at -440.
        hiddenAt = -sheet.Width - 40;
        sheet.At = sheet.At with { X = hiddenAt };
        sheet.Node.Active = false;
    }

    public void Toggle() => Slide(!IsOpen);

    public void Fold() => Slide(open: false);

    /// <summary>Opens by itself for a moment, and closes at any key or touch.</summary>
    public void Introduce()
    {
        if (LocalUserStorage.showLeftPanelTag)
            Run(ShowAWhile());
    }

    /// <summary>
    /// The wait ends after ShownSeconds, at a press, or once something else has folded the panel;
    /// in that last case a further Fold does nothing.
    /// </summary>
    private IEnumerator<Wait> ShowAWhile()
    {
        Slide(open: true);
        // Skips the frame of the opening, so that a press in that same frame doesn't end the wait
        // at once.
        yield return Wait.Frame;
        for (var seconds = 0f; seconds < ShownSeconds && !Input.AnyWentDown && IsOpen; seconds += App.SeenDelta)
            yield return Wait.Frame;

        // A press on the panel itself means to read it.
        if (!Input.PointerWentDown || HitTest.Top(Input.Pointer)?.Node.GetAbove<AimsPanel>() != this)
            Fold();
    }

    private void Slide(bool open)
    {
        // Keeps pause and resume in pairs, as a repeated call for the same state stops here.
        if (IsOpen == open)
            return;
        IsOpen = open;
        // In a battle the stars may have changed since Show, so they are counted again at each
        // opening.
        if (open && MapInfoPage.isBattle)
            stars.Show(stage, map.GetStarCount(isWon: false));
        if (open)
            map.SystemPause(this);
        else
            map.SystemResume(this);
        // Closing needs the node too, or the sheet would vanish instead of sliding out. The tween
        // switches it off at its end.
        sheet.Node.Active = true;
        var margin = StrangeScreenConfig.MarginOf(isInBattle: false);
        // The share of the full width, margins included, that the sheet takes up: without a
        // margin, a sheet of 400 in a width of 1280 gives 428 / 1280, about a third.
        map.navCameraController.Aside =
            open ? (margin + ShownAt + sheet.Width) / (Node.Get<Box>()!.Width + 2 * margin) : 0;
        // The old tween has to stop first, or two would move the same X. The new one starts where
        // the sheet is now, so turning back halfway makes no jump.
        Tweens.StopAll(sheet);
        Tween.To(sheet.At.X, open ? ShownAt : hiddenAt, SlideSeconds, x => sheet.At = sheet.At with { X = x }).InRealTime()
            .Eased(open ? Ease.OutCubic : Ease.InQuad).On(sheet).OnComplete(() => sheet.Node.Active = IsOpen);
    }
}
