namespace Tideward.Battles.Skills;

/// <summary>How far a buff has come: enough to carry it over to another unit or into another battle.</summary>
public sealed record BuffStateData(int ID, float currentTime, int overlayNum, IEntity caster);

/// <summary>Takes and puts back <see cref="BuffStateData"/>.</summary>
public static class BuffSnapshots
{
    public static BuffStateData GetState(this IBuff buff) =>
        new(buff.ID, buff.LifeTimer?.Time ?? 0, buff.OverlayNumber, buff.Info.Caster!);

    public static void SetState(this IBuff buff, BuffStateData state)
    {
        if (state.ID != buff.ID)
            throw new ArgumentException($"要设置状态的Buff不是同一个Buff this.ID:{buff.ID},数据中的BuffID：{state.ID}");

        buff.OverlayNumber = state.overlayNum;
        buff.LifeTimer?.currentTime = state.currentTime;
    }

    /// <summary>Buffs lent by auras are left out.</summary>
    public static BuffStateData[] GetBuffStates(this BuffManager holder) => [.. holder.buffs.Select(GetState)];

    public static void SetBuffStates(this BuffManager holder, IEnumerable<BuffStateData> states)
    {
        foreach (var state in states)
            (holder.GetBuffByID(state.ID) ?? holder.Add(state.ID, state.caster))?.SetState(state);
    }
}
