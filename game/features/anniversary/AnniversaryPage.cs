namespace Tideward.Features.Anniversary;

/// <summary>
/// The scene with which the anniversary opens, over the page that has asked for it. It stays until somebody takes it away, so that
/// the story that follows can fade in over it.
/// </summary>
public sealed class AnniversaryPage : OLUIPage<Anniversary1stPlayable>
{
    public AnniversaryPage()
        : base(UIType.PopUp, UIMode.NoNeedBack, UICollider.None) => uiPath = "AnniversaryScene";

    /// <param name="hasPlay">The player has seen it before, and may skip it.</param>
    /// <param name="stopped">Runs at its end, or when she skips it.</param>
    public static void Play(bool hasPlay, Action stopped) => ShowPage<AnniversaryPage>((hasPlay, stopped));

    public override void Active()
    {
        base.Active();
        var (hasPlay, stopped) = ((bool, Action))data!;
        ui.Init(hasPlay, stopped);
    }

    /// <summary>Only a scene that can be skipped can be left.</summary>
    public override void StepBack() => ui.Skip();

    /// <summary>The same as a tap anywhere.</summary>
    public override void StepOn()
    {
        if (!ui.Skip())
            ui.nextDialogBtn.Press();
    }
}
