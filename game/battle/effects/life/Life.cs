namespace Tideward.Battles.Effects;

/// <summary>Changes of HP that do not come from hits, with the numbers that show them.</summary>
public static class Life
{
    private const int HealSound = 304000500;

    /// <summary>An amount of healing, after what the healer adds to it and the patient makes of it.</summary>
    public static float Treated(float amount, BaseUnit patient, BaseUnit healer) =>
        amount * patient.propertys.battleProperty.BeTreatRatio * healer.propertys.battleProperty.TreatRatio;

    /// <summary>Answers with the whole number of HP given, whether or not the patient had room for it.</summary>
    public static int Heal(BaseUnit patient, float amount, BaseUnit healer)
    {
        if (patient.isDead)
            return 0;
        var healed = (int)MathF.Round(amount);
        if (patient.HPData.Mend(healed, healer) <= 0)
            return healed;

        Game.Play(HealSound, patient.Node);
        using var mended = UnitEvent.Take(UnitEvent.BE_TREATED, patient);
        mended.unit = healer;
        mended.Send();
        return healed;
    }

    public static void Lose(BaseUnit unit, int amount, BaseUnit attacker)
    {
        if (unit.isDead)
            return;
        unit.HPData.ReduceHp(-amount, attacker, null);
        unit.TextManager.ShowDamageText(amount, false, unit, false, Vector3.UnitY);
    }
}
