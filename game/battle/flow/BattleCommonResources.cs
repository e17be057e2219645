/*
 * Keeps one shared PrefabData for each template, so that battle code picks a template by field
 * instead of repeating its name. Static initialisers fill the fields once, no later than the first
 * read of one of them, and readonly keeps them from being replaced. The string alone ties a field
 * to its template: the compiler doesn't check it, and renaming the field leaves it as it is. Most
 * strings repeat the field's name; the six with Chinese text do not.
 */
namespace Tideward.Battles.Flow;

/// <summary>The templates that every battle uses again and again.</summary>
public static class BattleCommonResources
{
    public static readonly PrefabData FloatTextRED = PrefabData.Create("FloatTextRED");
    public static readonly PrefabData FloatTextYELLOW = PrefabData.Create("FloatTextYELLOW");
    public static readonly PrefabData FloatTextWHITE = PrefabData.Create("FloatTextWHITE");
    public static readonly PrefabData FloatTextSTATIC = PrefabData.Create("FloatTextSTATIC");
    public static readonly PrefabData FloatTextMISS = PrefabData.Create("FloatTextMISS");
    public static readonly PrefabData FloatTextGREEN = PrefabData.Create("FloatTextGREEN");
    public static readonly PrefabData FloatTextSKILL = PrefabData.Create("FloatTextSKILL");
    public static readonly PrefabData FloatTextABSORB = PrefabData.Create("FloatTextABSORB");
    public static readonly PrefabData FloatTextGRAY = PrefabData.Create("FloatTextGRAY");
    public static readonly PrefabData MonsterHPBar = PrefabData.Create("MonsterHPBar");
    public static readonly PrefabData MonsterHPBarEnemy = PrefabData.Create("MonsterHPBarEnemy");
    public static readonly PrefabData MonsterArrow = PrefabData.Create("MonsterArrow");
    public static readonly PrefabData MissingSign = PrefabData.Create("MissingSign");
    public static readonly PrefabData AmbushSign = PrefabData.Create("AmbushSign");
    public static readonly PrefabData TargetSign = PrefabData.Create("TargetSign");
    public static readonly PrefabData SkillArea = PrefabData.Create("SkillArea");
    public static readonly PrefabData BottomCircle = PrefabData.Create("BottomCircle");
    public static readonly PrefabData BossWarning = PrefabData.Create("BossWarning");
    /// <summary>
    /// The string means "health bar" and has nothing in common with the field's name, so a search
    /// for one doesn't find the other.
    /// </summary>
    public static readonly PrefabData PersonalityHpTyp2 = PrefabData.Create("g_血条");
    public static readonly PrefabData AimArea = PrefabData.Create("AimArea");
    public static readonly PrefabData Aim = PrefabData.Create("Aim");
    public static readonly PrefabData TapBullet = PrefabData.Create("TapBullet");
    public static readonly PrefabData SnipeSign = PrefabData.Create("SnipeSign");
    public static readonly PrefabData EnergyDrop = PrefabData.Create("EnergyDrop");
    public static readonly PrefabData HateLine = PrefabData.Create("HateLine");
    /// <summary>
    /// The string reads roughly "other_death break". The next one is the same with "(player)"
    /// added, so the brackets belong to the name.
    /// </summary>
    public static readonly PrefabData BreakAnim = PrefabData.Create("01其他_死亡击破");
    public static readonly PrefabData BreakAnim2 = PrefabData.Create("01其他_死亡击破(玩家)");
    public static readonly PrefabData Comeback = PrefabData.Create("Comeback");
    public static readonly PrefabData UIIcon = PrefabData.Create("UIIcon");
    public static readonly PrefabData ProtectTargetSign = PrefabData.Create("ProtectTargetSign");
    public static readonly PrefabData LeaderSign = PrefabData.Create("LeaderSign");
    /// <summary>
    /// The three drop names differ only in their ending: R, SR or SSR. Nothing here maps a drop to
    /// its field; the caller chooses.
    /// </summary>
    public static readonly PrefabData DropEffectR = PrefabData.Create("01其他_掉落R");
    public static readonly PrefabData DropEffectSR = PrefabData.Create("01其他_掉落SR");
    public static readonly PrefabData DropEffectSSR = PrefabData.Create("01其他_掉落SSR");
    public static readonly PrefabData SkillAbortBar = PrefabData.Create("SkillAbortBar");
}
