namespace Tideward.Battles.Skills;

/// <summary>
/// Takes buffs off the target together with another: the script's own buff, or the one that its first parameter names where
/// there is none. Parameters: the buffs.
/// </summary>
public sealed class RemoveBuffsOnBuffEnd : SkillScript
{
    protected override void OnRun()
    {
        var ids = Numbers();
        if (Data.buff is { } own)
            own.OnEnd += _ => Remove(ids);
        else if (ids is [var watched, .. var bound])
            Target?.eventDispatcher.AddListener<IBuff>(UnitEvent.REMOVE_BUFF, ended => Remove(ended.ID == watched ? bound : []));
    }

    private void Remove(int[] ids)
    {
        foreach (var id in ids)
            Target?.buffManager.RemoveBuffByID(id);
    }
}

/// <summary>Gives the holder further buffs when the script's own ends. Parameters: the buffs.</summary>
public sealed class AddBuffsOnBuffEnd : SkillScript
{
    protected override void OnRun()
    {
        var ids = Numbers();
        Data.buff?.OnEnd += ended =>
        {
            foreach (var id in ids)
                Target!.buffManager.Add(id, (Data.caster ?? Target).Entity, ended.Info.SourceData);
        };
    }
}

/// <summary>
/// Ends the script's buff as soon as the next group of enemies stands there, so that its effect happens once for each.
/// </summary>
public sealed class EndWithTheWave : SkillScript
{
    protected override void OnRun()
    {
        if (Data.buff is not { } own)
            return;
        var news = Battle.instance.levelController.eventDispatcher;
        news.AddListener(BattleEvent.CREATE_MONSTER_WAVE_OVER, own.Stop);
        own.OnEnd += _ => news.RemoveListener(BattleEvent.CREATE_MONSTER_WAVE_OVER, own.Stop);
    }
}

/// <summary>
/// Plays a motion when the script's buff ends. Parameters: the motion; the number of the <see cref="EquipPartType"/> that plays
/// it, or else all pieces do; and the channel that it plays on.
/// </summary>
public sealed class UnitPlayAnimationOnBuffEnd : SkillScript
{
    protected override void OnRun()
    {
        var motion = Text(0);
        if (Count == 0)
            Log.Error($"{Data.name} 脚本参数为空！源参数：{Data.paramsString}！");
        if (motion == "")
            Log.Error($"{Data.name} 脚本参数1 要播放的动画名称为空:{motion}  源参数：{Data.paramsString}！");
        var part = Count > 1 ? (EquipPartType)Number<int>(1) : EquipPartType.All;
        var channel = Count > 2 ? (EquipMovieChannel)Number<int>(2) : EquipMovieChannel.Default;
        Data.buff?.OnEnd += _ =>
        {
            foreach (var piece in Target!.equipManager.equips)
            {
                if (part == EquipPartType.All || piece.type == part)
                    piece.PlayAnimation(motion, loop: false, restart: true, channel);
            }
        };
    }
}
