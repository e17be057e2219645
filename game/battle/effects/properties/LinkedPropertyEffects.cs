namespace Tideward.Battles.Effects;

/// <summary>
/// The weaker the target, the more it has of a property. Parameters: the property's id, and the bonus for each percent of
/// life that is missing.
/// </summary>
public sealed class HPRatioLinkToPropertyEffect : AbstractGameEffect
{
    private float given;

    private Action<UnitEvent> OnLifeChange => field ??= _ => Refresh();

    public override string ToString() => $"每减少1%血量增加{PropertyParam(0)}:{Param(1)}";

    protected override void OnCast()
    {
        given = 0;
        TargetUnit.eventDispatcher.AddListener(UnitEvent.HP_CHANGE, OnLifeChange);
        Refresh();
        CallOnCastSucces();
    }

    protected override void OnStop()
    {
        TargetUnit.eventDispatcher.RemoveListener(UnitEvent.HP_CHANGE, OnLifeChange);
        Give(0);
    }

    private void Refresh() => Give((1 - TargetUnit.HPData.HpRatio) * 100 * Param(1));

    private void Give(float bonus)
    {
        TargetUnit.propertys.AddProperty(PropertyParam(0), bonus - given);
        given = bonus;
    }
}

/// <summary>
/// A bonus for each percent of life that the other one of a hit is missing. Parameters: pairs of property id and value.
/// </summary>
public sealed class TargetHPRatioLinkToPropertyEffect : AbstractGameEffect
{
    private SpecialStateAdditionProperty Bonuses => TargetUnit.propertys.SpecialStateAdditionProperty;

    protected override void OnCast()
    {
        for (var i = 0; i + 1 < Params.Count; i += 2)
            Bonuses.AddTargetHpRatioProp(PropertyParam(i), Param(i + 1));
        CallOnCastSucces();
    }

    protected override void OnStop()
    {
        for (var i = 0; i + 1 < Params.Count; i += 2)
            Bonuses.RemoveTargetHpRatioProp(PropertyParam(i), Param(i + 1));
    }
}

/// <summary>
/// A bonus for each of some units on the field, which follows them as they come and go. Parameters: pairs of property id and
/// value.
/// </summary>
public abstract class CountLinkedPropertyEffect : AbstractGameEffect
{
    private static readonly EventName<BattleEvent>[] News =
        [BattleEvent.UNIT_DIE, BattleEvent.UNIT_REVIVE, BattleEvent.CREATE_MONSTER];

    private int counted;

    protected abstract int Count { get; }

    protected override void OnCast()
    {
        counted = 0;
        foreach (var name in News)
            Battle.instance.eventDispatcher.AddListener(name, OnNews);
        Battle.instance.unitManager.eventDispatcher.AddListener(BattleEvent.CREATE_PLAYERS, OnNews);
        Follow(Count);
        CallOnCastSucces();
    }

    protected override void OnStop()
    {
        foreach (var name in News)
            Battle.instance.eventDispatcher.RemoveListener(name, OnNews);
        Battle.instance.unitManager.eventDispatcher.RemoveListener(BattleEvent.CREATE_PLAYERS, OnNews);
        Follow(0);
    }

    private void OnNews(BattleEvent news) => Follow(Count);

    private void Follow(int count)
    {
        for (var i = 0; i + 1 < Params.Count && count != counted; i += 2)
            TargetUnit.propertys.AddProperty(PropertyParam(i), Param(i + 1) * (count - counted));
        counted = count;
    }
}

/// <summary>For each living enemy, or for each living friend, the target among them.</summary>
public sealed class UnitNumberLinkToPropertyEffect : CountLinkedPropertyEffect
{
    protected override int Count
    {
        get
        {
            var filter = Battle.instance.unitManager.unitFilter;
            using var counted = (AddEffectType == AddEffectType.EnemyCountLinked
                ? filter.GetOpponentUnits(TargetUnit.camp)
                : filter.GetAllyUnits(TargetUnit.camp)).Lent();
            return counted.Items.Count;
        }
    }
}

/// <summary>For each summon of the target.</summary>
public sealed class SummonsNumberLinkToPropertyEffect : CountLinkedPropertyEffect
{
    protected override int Count => TargetUnit.SummonManager.CurrentSummonsNumber;
}
