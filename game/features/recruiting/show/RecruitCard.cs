/*
 * Holds one pilot of a draw of several and plays the motions of her letter. Deal comes first, as
 * it fills both sides and sets Pilot and IsKnown; the other methods only start a motion.
 */
namespace Tideward.Features.Recruiting;

/// <summary>One of several letters: its back shows who has come.</summary>
public sealed class RecruitCard : Component
{
    [Part(".")] private StateMachine motion = null!;
    [Part] private Image face = null!, portrait = null!;
    [Part] private ItemFrame back = null!;
    [Part] private Label pilotName = null!;
    [Part] private Node newcomer = null!;

    public GirlData Pilot { get; private set; } = null!;

    /// <summary>Whether the pilot was already aboard.</summary>
    public bool IsKnown { get; private set; }

    public void Deal(GirlData pilot, bool isKnown)
    {
        (Pilot, IsKnown) = (pilot, isKnown);
        // Uses the same picture names as CallLetter, so a quality looks alike in both.
        face.Sprite = Game.Load<Sprite>($"call_{pilot.GirlQualityType}");
        portrait.Sprite = Game.Load<Sprite>(DatasManager.Get<GirlSkinData>(pilot.BasicSkin)!.HeadIcon_square);
        back.Grade = pilot.GirlQualityType.ToString();
        pilotName.Text = pilot.Name;
        newcomer.Active = !isKnown;
    }

    public void Arrive() => motion.Play("卡出现");

    /// <summary>
    /// Time 0 starts the motion from its beginning, also when it was played before.
    /// </summary>
    public void Tremble() => motion.Play("Tremble", normalizedTime: 0);

    public void Turn() => motion.Play("Turn");
}
