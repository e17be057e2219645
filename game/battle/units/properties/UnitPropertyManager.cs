namespace Tideward.Battles.Units;

/// <summary>The stored properties of a unit as they were at one moment.</summary>
public sealed record PropertyStateData(PropertyMap props);

/// <summary>Owns a unit's numbers and what kind of unit it is, and announces every change of a property.</summary>
public sealed class UnitPropertyManager : BaseUnitController, IPropertys
{
    private const string LifeBonus = "耐久加成";

    public UnitType unitType;
    public UnitGroupType groupType;
    public MaterialType material;
    public SpyData? spyData;

    /// <summary>Null until <see cref="IsReady"/>.</summary>
    public UnitProperty battleProperty { get; private set; } = null!;

    public bool IsReady => battleProperty is not null;
    public BasePropSource Propertys => battleProperty.Propertys;
    public SpecialStateAdditionProperty SpecialStateAdditionProperty => battleProperty.SpecialStateAdditionProperty;

    public static bool HasPropertyName(int ID) => DatasManager.Has<PropertyData>(ID);

    public static string GetPropertyName(int ID)
    {
        if (DatasManager.TryGet1<PropertyData>(ID) is { } row)
            return row.Name;
        Log.Error($"找不到ID为: {ID} 的属性");
        return $"找不到属性: {ID}";
    }

    public static int GetPropertyIDByName(string name) =>
        Array.Find(DatasManager.Gets<PropertyData>(), row => row.Name == name)?.ID ?? 0;

    /// <summary>Reads pairs of a property's id and its value. An id at the end that has no value is passed over.</summary>
    public static PropertyMap ParseFloatArray2PropertyDictionary<T>(ReadOnlySpan<T> pairs, float ratio = 1) where T : INumber<T>
    {
        var map = new PropertyMap();
        for (var index = 0; index + 1 < pairs.Length; index += 2)
            map[GetPropertyName(int.CreateTruncating(pairs[index]))] = float.CreateTruncating(pairs[index + 1]) * ratio;
        return map;
    }

    /// <summary>Reads rows of a property's id and its value.</summary>
    public static PropertyMap ParseFloatArray2PropertyDictionary(float[,] grid) =>
        ParseFloatArray2PropertyDictionary<float>([.. grid.Cast<float>()]);

    public void SetBattlePropertys(UnitProperty propertys)
    {
        battleProperty = propertys;
        Propertys.PrepareForBattle();
        RefreshHpProperty();
    }

    public float GetProperty(string proName) => battleProperty.GetProperty(proName);

    public float GetProperty(int propertyID) => GetProperty(GetPropertyName(propertyID));

    public float GetProperty(string proName, PropertyMap propB) => battleProperty.GetProperty(proName, propB);

    public float GetProperty(string proName, IReadOnlyList<int>? states, float hpRatio) =>
        battleProperty.GetProperty(proName, states, hpRatio);

    public void AddProperty(string proName, float value)
    {
        battleProperty.AddProperty(proName, value);
        unit.eventDispatcher.DispatchEvent(UnitEvent.PROPERTY_CHANGE, proName, unit, value);
        FollowUp(proName);
    }

    public void AddPropertys(Dictionary<string, float> props)
    {
        foreach (var (name, value) in props)
            AddProperty(name, value);
    }

    public void RemovePropertys(Dictionary<string, float> props)
    {
        foreach (var (name, value) in props)
            AddProperty(name, -value);
    }

    /// <summary>Replaces the stored value, unannounced.</summary>
    public void SetProperty(string proName, float value)
    {
        if (!IsReady)
            return;
        Propertys.Props[proName] = value;
        FollowUp(proName);
    }

    /// <summary>A copy of the stored values, without what counts for one hit only.</summary>
    public PropertyStateData GetPropertysState() => new(new PropertyMap { Propertys.Props });

    /// <summary>Writes the copy back, unannounced. Values stored since then under other names stay.</summary>
    public void SetPropertysState(PropertyStateData stateData)
    {
        foreach (var (name, value) in stateData.props)
            Propertys.Props[name] = value;
    }

    public void AddAdditionProp(string proName, float value)
    {
        battleProperty.AddAdditionProp(proName, value);
        unit.eventDispatcher.DispatchEvent(UnitEvent.PROPERTY_CHANGE, proName, unit, value);
    }

    public void AddAdditionProps(IEnumerable<KeyValuePair<string, float>> props, float ratio = 1)
    {
        foreach (var (name, value) in props)
            AddAdditionProp(name, value * ratio);
    }

    public void GetFinalDamage(BasePropSource enemyProps, InjuryData powerData, PropertyMap? additionProps, FinalDamage result) =>
        battleProperty.GetFinalDamage(enemyProps, powerData, additionProps, result);

    public float GetFinalArmorBreak(float armorBreak) =>
        (battleProperty.armorBreakRatio + 1) * armorBreak + battleProperty.armorBreakDamageChangeValue;

    /// <summary>Lets formulas know the life that is left and the life that is lost.</summary>
    public void RefreshHpProperty()
    {
        if (!IsReady)
            return;
        Propertys.Props["当前耐久"] = unit.HPData.HP;
        Propertys.Props["已损耐久"] = unit.HPData.MaxHP - unit.HPData.HP;
    }

    private void FollowUp(string changed)
    {
        if (changed == LifeBonus)
            unit.ResetHpData(1, unit.HPData.HpRatio);
        if (unit.SummonManager.Summons.Count > 0)
            unit.SummonManager.SetSummonLevel(battleProperty.SummonsLevel);
    }
}
