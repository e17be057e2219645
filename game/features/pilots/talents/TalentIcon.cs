/*
 * Draws one talent of a floor and plays the flare when it is lit. Refresh works out the state from
 * the pilot's record and sets picture, colours, lock and button from it, so it has to run again
 * when the record or the floor changes. ShowUnlockEff changes nothing but the flare and can run on
 * top of any state.
 */
namespace Tideward.Features.Pilots;

/// <summary>A lamp: lit, ready to be lit, or dark. The tenth of a floor, which raises a skill, is larger.</summary>
public sealed class TalentIcon : Component
{
    private const int LampSound = 100270000;
    private const float FlareSeconds = 0.5f;
    private const float CoreSize = 1.2f;

    private static readonly Color Pale = Color.FromHex(0xB9C6E2);

    [Part] public Button btn = null!;

    [Part] private Image lamp = null!, icon = null!, flare = null!;
    [Part] private Label desc = null!;
    [Part] private Node lockImg = null!;

    public int Talent { get; private set; }

    /// <summary>What it gives, in a few characters.</summary>
    public static string DescriptionOf(TalentRewardData? talent, GirlData pilot) =>
        TalentTools.BonusOf(talent, pilot) is var (property, value)
            ? property.UiDesc + (property.DateType == "float" ? $" +{value * 100:0.##}%" : $" +{value:0}")
            : TalentTools.SkillOf(talent, pilot)?.TrunkSkillName ?? "";

    public void Refresh(ProtoGirl pilot, GirlData row, int talent, bool isLock)
    {
        Talent = talent;
        var reward = DatasManager.Get<TalentRewardData>(talent);
        var isActive = DataTools.JugeTalentActive(pilot, talent);
        // Conditions are checked only for a dark lamp on an open floor; a locked lamp therefore
        // gets the dark picture even if its own conditions are met.
        var isReady = !isLock && !isActive && TalentTools.IsReady(pilot, talent);
        lamp.Sprite = Game.Load<Sprite>(isActive ? "lamp_on" : isReady ? "lamp_ready" : "lamp_off");
        icon.Sprite = Game.Load<Sprite>(IconOf(reward, row.ProfessionType));
        icon.Color = isActive ? Palette.Ink : isReady ? Color.White : Pale;
        desc.Text = DescriptionOf(reward, row);
        desc.Color = isActive ? Palette.Buoy : isReady ? Color.White : Pale;
        lockImg.Active = isLock;
        // A dark lamp on an open floor can be pressed even if it isn't ready, which lets the
        // player see what is still missing.
        btn.Interactable = !isLock && !isActive;
        // A talent without a row keeps the normal size.
        lamp.Node.LocalScale = Vector3.One * (reward is { IsCore: true } ? CoreSize : 1);
    }

    public void ShowUnlockEff()
    {
        Game.Play(LampSound);
        // The flare grows from 0.6 to 1.6 of its size while it fades from 1 to 0, so it ends as
        // invisible as OnCreate left it.
        Tween.To(0, 1, FlareSeconds, share =>
        {
            flare.Alpha = 1 - share;
            flare.Node.LocalScale = Vector3.One * (0.6f + share);
        }).On(flare).Eased(Ease.OutCubic).InRealTime();
    }

    /// <summary>
    /// The icon numbers don't run in the order of the professions, so a new profession needs its
    /// own line or it gets Icon3. A missing row or icon gives an empty name.
    /// </summary>
    internal static string IconOf(TalentRewardData? talent, ProfessionType profession) => profession switch
    {
        ProfessionType.Guardian => talent?.Icon1,
        ProfessionType.Fighter => talent?.Icon2,
        ProfessionType.Shooter => talent?.Icon6,
        ProfessionType.Demolisher => talent?.Icon5,
        ProfessionType.Sniper => talent?.Icon4,
        _ => talent?.Icon3,
    } ?? "";

    protected override void OnCreate() => flare.Alpha = 0;
}
