namespace Tideward.Battles.Skills;

/// <summary>Changes properties, once for each stack: pairs of property and amount.</summary>
public sealed class BuffPropertyChangeCreator : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) => new UnitPropertyChange
    {
        propertyDatas = new(UnitPropertyManager.ParseFloatArray2PropertyDictionary(info.Param, info.OverlayNumber)),
    };
}

/// <summary>Turns the holder against the caster.</summary>
public sealed class BuffBeMocked : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) => new UnitBeMocked();
}

/// <summary>Bans buffs: seconds, then their ids.</summary>
public sealed class BuffForbidBuffsCreator : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) =>
        new FobidUnitBuffs { duration = info.ParamAt(0), buffIDs = Ids(info.Param.Skip(1)) };
}

/// <summary>Lends the skills that its parameters name.</summary>
public sealed class BuffAddSkill : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) => new UnitAddSkill { skillIDs = Ids(info.Param) };
}

/// <summary>Lends the special effects that its parameters name.</summary>
public sealed class BuffAddSkillEffect : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) => new UnitAddSkillEffect { skillEffectIDs = Ids(info.Param) };
}

/// <summary>Adds another buff at each tick.</summary>
public sealed class BuffAddBuff : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) => new CreateBuff { buffID = Ids(info.Param).FirstOrDefault() };
}
