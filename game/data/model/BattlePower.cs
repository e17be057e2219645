using System.Runtime.CompilerServices;

namespace Tideward.Data;

/// <summary>
/// The battle power of each pilot without her mecha. It is worked out when first asked for, so records may arrive before the
/// tables, and kept with the record, so it is worked out again for a new record.
/// </summary>
public sealed class BattlePower
{
    private readonly ConditionalWeakTable<ProtoGirl, StrongBox<int>> girlBattlePower = [];

    public int GetGirlBattlePower(ProtoGirl girl) =>
        girlBattlePower.GetOrAdd(girl, static pilot => new((int)new GirlPropertyService(pilot).GetPropValue("机师战斗力"))).Value;

    /// <summary>For a record that was changed in place.</summary>
    public void UpdateGirlPower(ProtoGirl girl) => girlBattlePower.Remove(girl);
}
