using static Tideward.Battles.Hud.FloatText;

namespace Tideward.Battles.Hud;

/// <summary>Turns what happens to one unit into floating texts, and keeps them from covering each other.</summary>
public sealed class FloatTextManager
{
    private const float NumberScale = 0.75f;

    /// <summary>For what happens between others. Half transparent, it couldn't be read over the scenery.</summary>
    private const float AsideScale = 0.75f, AsideAlpha = 0.85f;

    private const float SpaceY = 1.3f, SpaceYCritical = 2.3f;
    private const float HighestStart = 8;

    /// <summary>A number rises by so much. Over the steered pilot is her magazine.</summary>
    private const float RoomForMagazine = 4;

    private static readonly Color OwnSide = Color.FromHex(0xDB5472);
    private static readonly Vector3 BesideHead = new(3, 2, 0);

    // All with the oldest first.
    private readonly List<FloatText> damageTexts = new(MaxFloatTextNumber + 1);
    private readonly List<FloatText> skillNames = [];
    private readonly List<FloatText> words = [];

    private BaseUnit unit = null!;

    private static int MaxFloatTextNumber => Battle.configData.floatTextStayTime.maxFloatTextNumber;

    /// <summary>
    /// The top of the unit's hit box, from its feet; on a boss a place further down, so that its bar covers no number.
    /// </summary>
    private Vector3 Top => new(0, MathF.Min(unit.GetBounds().Max.Y - unit.Position.Y, HighestStart), 0);

    /// <summary>Where what happens to the unit's hull begins to rise.</summary>
    private Vector3 Hull => unit == Battle.CurrentPlayer ? Top - Vector3.UnitY * RoomForMagazine : Top;

    public FloatTextManager Init(BaseUnit owner)
    {
        unit = owner;
        return this;
    }

    public void ShowDamageText(
        int damageToShow, bool isCrital, BaseUnit? caster, bool isBlocked = false, Vector3 direct = default)
    {
        var type = isBlocked ? FloatTextType.GRAY : isCrital ? FloatTextType.YELLOW : FloatTextType.WHITE;
        var shown = caster is null ? damageToShow : LetCasterAmend(caster, damageToShow);
        if (CreateText(type, Hull, direct, NumberScale, caster) is not { } number)
            return;
        number.text.SetNumber(shown);
        number.Join(damageTexts);
        if (damageTexts.Count > MaxFloatTextNumber)
            damageTexts[0].Remove();

        for (var i = damageTexts.Count - 2; i >= 0; i--)
        {
            var (older, newer) = (damageTexts[i], damageTexts[i + 1]);
            var isLarge = newer.floatTextType == FloatTextType.YELLOW || older.floatTextType == FloatTextType.YELLOW;
            var gap = isLarge ? SpaceYCritical : SpaceY;
            older.Offset = older.Offset with { Y = MathF.Max(older.Offset.Y, newer.Offset.Y + gap) };
        }
    }

    public void ShowAddHPText(int value, BaseUnit? caster) =>
        CreateText(FloatTextType.GREEN, Hull, Vector3.UnitY, NumberScale, caster)?.text.SetNumber(value);

    public void ShowDodgeText(BaseUnit? caster, Vector3 direct) =>
        CreateText(FloatTextType.MISS, Hull, direct, NumberScale, caster)?.text.Text = "MISS";

    /// <summary>A word that is still to be read over the unit is not said again.</summary>
    public void ShowText(string text, BaseUnit? caster, Vector3 direct)
    {
        if (Find(words, text) is not null || CreateText(FloatTextType.ABSORB, Hull, direct, 1, caster) is not { } word)
            return;
        word.text.Text = text;
        word.Join(words);
    }

    public void ShowSkillName(string text, string icon)
    {
        if (Find(skillNames, text) is { } shown)
        {
            shown.Restart();
            return;
        }

        var head = unit.equipManager.GetBone("head", false) is { } bone ? bone.WorldPosition - unit.Position : Top;
        if (CreateText(FloatTextType.SKILL, head + BesideHead, Vector3.UnitY, 1, unit) is not { } name)
            return;
        name.text.Text = text;
        name.HeadIcon = icon;
        name.Join(skillNames);
    }

    private static FloatText? Find(List<FloatText> texts, string text)
    {
        foreach (var shown in texts)
        {
            if (shown.text.Text == text)
                return shown;
        }
        return null;
    }

    /// <summary>Calls out what happens seldom and counts much, larger than any name.</summary>
    public void ShowMoment(string text)
    {
        if (Find(words, text) is not null || CreateText(FloatTextType.STATIC, Top, Vector3.UnitY, 1, unit) is not { } word)
            return;
        word.text.Text = text;
        word.Join(words);
    }

    private int LetCasterAmend(BaseUnit caster, int damage)
    {
        using var message = UnitEvent.Take(UnitEvent.SHOW_DAMAGE_NUMBER, caster);
        message.unit = unit;
        message.hurtValue = damage;
        message.attackValue = damage;
        message.Send();
        return message.hurtValue;
    }

    /// <summary>
    /// Harm to the player's side is pink. What does not concern the controlled pilot is smaller and a little fainter.
    /// </summary>
    private FloatText? CreateText(FloatTextType type, Vector3 offset, Vector3 direct, float scale, BaseUnit? caster)
    {
        var isHarm = type is not (FloatTextType.GREEN or FloatTextType.GRAY or FloatTextType.SKILL or FloatTextType.STATIC);
        var color = isHarm && !Battle.instance.unitManager.IsEnemy(unit) ? OwnSide : Color.White;
        var matters = type == FloatTextType.SKILL || caster == Battle.CurrentPlayer || unit == Battle.CurrentPlayer;
        return matters
            ? Create(type, unit, offset, direct, scale, color)
            : Create(type, unit, offset, direct, scale * AsideScale, color.WithAlpha(AsideAlpha));
    }
}
