using System.Globalization;

namespace Tideward.Battles.Hud;

/// <summary>What a buff does, a line for each thing: its figures, or what its state means for whoever has it.</summary>
public static class BuffWords
{
    private const int HealOnceText = 10073705;

    /// <summary>Those of the other states stand as far behind it as in <see cref="UnitStates"/>.</summary>
    private const int HealText = 10073712;

    /// <param name="stacks">The figures grow with each.</param>
    public static string Of(BuffData row, double[] parameters, int stacks = 1)
    {
        if (row.Words.Length > 0)
            return row.Words;
        var state = (UnitStates)row.BuffState;
        return state switch
        {
            UnitStates.ChangeProperty or UnitStates.Frost or UnitStates.DrainProperty =>
                string.Join('\n', parameters.Chunk(2).Where(change => change is [_, not 0]).Select(change => Change(change, stacks))),
            UnitStates.RatioHeal when row.BuffGap == 0 => OfProperty(HealOnceText),
            UnitStates.RatioHeal or UnitStates.Shield or UnitStates.Radiation or UnitStates.Corrosion or UnitStates.Burn =>
                OfProperty(TextOf(state)),
            UnitStates.ReflectDamage or UnitStates.HealOnHurt => DataTools.GetLanguageString(TextOf(state), Share(parameters[0] * stacks)),
            _ => DataTools.GetLanguageString(TextOf(state)),
        };

        string OfProperty(int text) => DataTools.GetLanguageString(
            text, Share(parameters[1] * stacks), DatasManager.Get<PropertyData>((int)parameters[0])?.UiDesc, row.BuffGap / 1000f);
    }

    private static int TextOf(UnitStates state) => HealText + (state - UnitStates.RatioHeal);

    private static string Change(double[] change, int stacks)
    {
        var property = DatasManager.Get<PropertyData>((int)change[0]);
        var format = property?.DateType == "int" ? "+0;-0" : "+0.##%;-0.##%";
        return $"{property?.UiDesc} {(change[1] * stacks).ToString(format, CultureInfo.InvariantCulture)}";
    }

    private static string Share(double share) => share.ToString("0.##%", CultureInfo.InvariantCulture);
}
