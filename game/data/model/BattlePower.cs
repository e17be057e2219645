using System.Runtime.CompilerServices;

namespace Tideward.Data;

/// <summary>
/// The battle power of each pilot without her mecha. It is computed at first use, so records may arrive before the
/// tables, and cached by record, so it is computed again for a new one.
/// </summary>
public sealed class BattlePower
{
    private readonly ConditionalWeakTable<ProtoGirl, StrongBox<int>> girlBattlePower = [];

    public int GetGirlBattlePower(ProtoGirl girl) =>
        girlBattlePower.GetOrAdd(girl, static pilot => new((int)new GirlPropertyService(pilot).GetPropValue("机师战斗力"))).Value;

    /// <summary>For a record that was changed in place.</summary>
    public void UpdateGirlPower(ProtoGirl girl) => girlBattlePower.Remove(girl);
}
