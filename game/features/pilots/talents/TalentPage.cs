namespace Tideward.Features.Pilots;

/// <summary>A pilot's talents: a lighthouse of ten floors, with ten lamps on each. Its data is a <see cref="Climb"/>.</summary>
public sealed class TalentPage : OLUIPage<TalentUI>
{
    public TalentPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/CharacterUI/TalentPage";

    public override void StepBack() => ui.btn_back.Press();

    public override void StepOn() => ui.btn_atuo.Press();

    /// <param name="Pilot">Whose talents are shown, by her id.</param>
    public sealed record Climb(int Pilot) : IPurpose;
}
