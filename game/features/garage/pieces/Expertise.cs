/*
 * Compares the weapon and the three armour pieces of a mecha with the kinds recommended for its
 * pilot. Check stores the outcome in fields, colours the two signs from it, and may open a tip. A
 * tap on a sign opens the same tip through Tell, with words built from those fields at that
 * moment. OnStep then counts the tip down in real time and hides it.
 */
namespace Tideward.Features.Garage;

/// <summary>
/// Whether a pilot is at home with the weapon and with the armour of her mecha. Two signs say it, and a few words when that
/// changes.
/// </summary>
public sealed class Expertise : Component
{
    private const int WeaponSkillText = 10011953, WeaponText = 10011634, NoWeaponText = 10011635;
    private const int ArmourSkillText = 10011954, ArmourText = 10011637, NoArmourText = 10011638, SomeArmourText = 10011955;
    private const float TipSeconds = 2;
    private const string Lit = "96FF00", Dull = "BEBEBE";

    private static readonly EquipType[] Armour = [EquipType.Chest, EquipType.Leg, EquipType.Back];
    private static readonly Color AtHome = Palette.Buoy, Strange = Color.FromHex(0x6F84B4);

    [Part] private Button btn_proficient1 = null!, btn_proficient2 = null!;
    [Part("btn_proficient1/Icon")] private Image proficient1 = null!;
    [Part("btn_proficient2/Icon")] private Image proficient2 = null!;
    [Part] private Node proficientTip = null!;
    [Part] private Label proficientTipText = null!;

    /// <summary>
    /// Null until the first Check. The words read it only when a flag is set, which needs a Check,
    /// so an earlier tap does no harm.
    /// </summary>
    private GirlData pilot = null!;
    private bool expertWepone;
    private bool[] expertArmour = [];
    private float showProficientTime;

    /// <summary>
    /// TrueForAll is true for an empty array, so the length is tested too; otherwise the armour
    /// would count as fitting before the first Check.
    /// </summary>
    private bool IsArmoured => expertArmour.Length > 0 && Array.TrueForAll(expertArmour, flag => flag);

    /// <param name="mecha">What the pilot drives.</param>
    /// <param name="looked">Takes the place of what is worn in its slot.</param>
    /// <param name="tips">Says so when it matters.</param>
    public void Check(ProtoWidgetGroup mecha, WidgetData? looked, bool tips)
    {
        pilot = DatasManager.Get<GirlData>(mecha.GirlId)!;
        var worn = WidgetGroupTools.GetWidgetDictionary(mecha);
        // Taken before the fields are overwritten, so that losing a match can be told as well as
        // having one. If it fits neither before nor now, Tell stays silent.
        var (wasWeapon, wasArmour) = (expertWepone, IsArmoured);
        expertWepone = IsExpert(EquipType.Weapon);
        // The flags keep the order of Armour, on which WordsOfArmour relies.
        expertArmour = Array.ConvertAll(Armour, IsExpert);
        proficient1.Color = expertWepone ? AtHome : Strange;
        proficient2.Color = IsArmoured ? AtHome : Strange;
        if (!tips)
            proficientTip.Active = false;
        else if (looked?.EquipType == EquipType.Weapon)
            Tell(expertWepone || wasWeapon, WordsOfWeapon);
        else
            Tell(IsArmoured || wasArmour, WordsOfArmour);

        bool IsExpert(EquipType kind)
        {
            // The looked-at piece stands in for the worn one in its own slot only; the other slots
            // are judged by what is worn. An empty slot counts as no match.
            var piece = looked?.EquipType == kind ? looked
                : worn.GetValueOrDefault((WidgetType)kind) is { } other ? DatasManager.Get<WidgetData>(other.WidgetConfigId)
                : null;
            return piece is not null && piece.EquipSubType == DataTools.GetRecommendEquipType(pilot, kind);
        }
    }

    protected override void OnCreate()
    {
        btn_proficient1.OnClick = _ => Tell(true, WordsOfWeapon);
        btn_proficient2.OnClick = _ => Tell(true, WordsOfArmour);
    }

    protected override void OnStep()
    {
        if (!proficientTip.Active)
            return;
        showProficientTime -= Clock.RealDelta;
        proficientTip.Active = showProficientTime > 0;
    }

    private static string Say(int text) => DataTools.GetLanguageString(text);

    private static string? Describe(int skill) => DatasManager.TryGet1<TrunkSkillData>(skill)?.TrunkSkillDesc;

    /// <summary>
    /// Another call while a tip is open replaces its words and starts the time again. One that does
    /// not matter leaves an open tip alone.
    /// </summary>
    private void Tell(bool matters, Func<string> words)
    {
        if (!matters)
            return;
        proficientTipText.Text = words();
        proficientTip.Active = true;
        showProficientTime = TipSeconds;
    }

    /// <summary>
    /// The skill's description is used if it has a row, with the closing colour tag added here;
    /// otherwise a plain sentence stands in.
    /// </summary>
    private string WordsOfWeapon() => !expertWepone ? Say(NoWeaponText)
        : Describe(pilot.ExpertSkillWeapeon) is { } skill ? $"{Say(WeaponSkillText)}{skill}</color>"
        : Say(WeaponText);

    private string WordsOfArmour()
    {
        if (IsArmoured)
            return Describe(pilot.ExpertSkillEquip) is { } skill ? $"{Say(ArmourSkillText)}{skill}</color>" : Say(ArmourText);
        // With some pieces fitting, each part's text is followed by its colour code, and one last
        // text ends the sentence. The text ids run on from SomeArmourText in the order of Armour:
        // 10011955 to 10011957 for chest, leg and back, then 10011958. If just the chest fits, the
        // codes are Lit, Dull, Dull.
        return !Array.Exists(expertArmour, flag => flag)
            ? Say(NoArmourText)
            : string.Concat(expertArmour.Select((flag, part) => Say(SomeArmourText + part) + (flag ? Lit : Dull)))
                + Say(SomeArmourText + expertArmour.Length);
    }
}
