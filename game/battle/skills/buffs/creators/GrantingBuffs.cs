namespace Tideward.Battles.Skills;

/// <summary>Changes properties, once for each stack. Parameters: pairs of property and amount.</summary>
public sealed class BuffPropertyChangeCreator : BuffActionCreator<UnitPropertyChange>
{
    protected override void Tune(UnitPropertyChange action, BuffEffectInfo info)
    {
        action.propertyDatas.Clear();
        for (var place = 0; place + 1 < info.Param.Length; place += 2)
        {
            var name = UnitPropertyManager.GetPropertyName((int)info.Param[place]);
            action.propertyDatas[name] = info.ParamAt(place + 1) * info.OverlayNumber;
        }
    }
}

/// <summary>Turns the holder against the caster.</summary>
public sealed class BuffBeMocked : BuffActionCreator<UnitBeMocked>;

/// <summary>Bans buffs: seconds, then their ids.</summary>
public sealed class BuffForbidBuffsCreator : BuffActionCreator<FobidUnitBuffs>
{
    protected override void Tune(FobidUnitBuffs action, BuffEffectInfo info)
    {
        action.duration = info.ParamAt(0);
        ReadIds(info, action.buffIDs, from: 1);
    }
}

/// <summary>Lends the skills that its parameters name.</summary>
public sealed class BuffAddSkill : BuffActionCreator<UnitAddSkill>
{
    protected override void Tune(UnitAddSkill action, BuffEffectInfo info) => ReadIds(info, action.skillIDs);
}

/// <summary>Lends the special effects that its parameters name.</summary>
public sealed class BuffAddSkillEffect : BuffActionCreator<UnitAddSkillEffect>
{
    protected override void Tune(UnitAddSkillEffect action, BuffEffectInfo info) => ReadIds(info, action.skillEffectIDs);
}

/// <summary>Adds another buff at each tick.</summary>
public sealed class BuffAddBuff : BuffActionCreator<CreateBuff>
{
    public override GameAction Create(BuffData row) => new CreateBuff { buffID = (int)row.BuffEffectPara.FirstOrDefault() };
}
