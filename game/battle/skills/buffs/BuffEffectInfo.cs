namespace Tideward.Battles.Skills;

/// <summary>What a buff's action tree is built from.</summary>
public sealed class BuffEffectInfo
{
    private BuffData row = null!;

    public double[] Param { get; set; } = [];

    public int OverlayNumber { get; set; }

    public BuffActionData? BuffActionData { get; set; }

    public int BuffEffectDataID => row.BuffArtEffectID;

    public void Init(BuffData data)
    {
        row = data;
        Param = data.BuffEffectPara;
        OverlayNumber = 1;
    }

    /// <summary>The parameter at a place, or 0 where the row gives none.</summary>
    public float ParamAt(int index) => index < Param.Length ? (float)Param[index] : 0;

    /// <summary>The property that the first parameter names, times the second, times the stacks, in whole numbers.</summary>
    public float GetPropertySourceMultiOverlayNum(BaseUnit? unit = null)
    {
        unit ??= row.BuffPropertySource == BuffPropertySource.Self ? BuffActionData!.Caster : BuffActionData!.Target;
        var property = unit.propertys.GetProperty(UnitPropertyManager.GetPropertyName((int)ParamAt(0)));
        return MathF.Truncate(property * ParamAt(1) * OverlayNumber);
    }
}
