namespace Tideward.Features.PersonalStory;

/// <summary>
/// The parts of a pilot's own story, and the sets that her drawings make. Its data is the pilot, or the part that has just
/// come to its end; without either it is the pilot of the last time.
/// </summary>
public sealed class PersonalStoryPage : OLUIPage<PersonalStoryUI>
{
    public PersonalStoryPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/PersonalStoryUI/PersonalStroyUI";

    protected override Type Behind => typeof(ChapterPage);

    public override void StepBack() => ui.GoBack();

    public override void StepOn() => ui.GoOn();

    /// <summary>Her list has music of its own, and so has each part of her story.</summary>
    public override void PlayBGM()
    {
        if (ui?.Music is { } music)
            Game.instance.criManager.TryPlay(music);
        else
            base.PlayBGM();
    }

    /// <summary>Where the place of the chosen part is on the screen, in pixels.</summary>
    public Vector2 GetScreenPosition() => ui.MarkOnScreen;
}
