namespace Tideward.Battles.Skills;

/// <summary>All that the casting pilot wears is of these kinds.</summary>
public sealed class HasEquipSubTypeCondition(TriggerInfo info, int[] equipSubTypes) : ICondition
{
    public bool IsTrue => info.caster?.AsUnit() is PlayerUnit { equipManager.equips: [_, ..] worn } && worn.All(Fits);

    // The pilot's own figure is a piece too, but none that she wears.
    private bool Fits(UnitEquip piece) =>
        piece.equipInfo.widgetData is not { } widget || equipSubTypes.Contains((int)widget.EquipSubType);
}

/// <summary>The casting pilot's own suit is activated.</summary>
public sealed class IsArmorActiveCondition(TriggerInfo info) : ICondition
{
    public bool IsTrue => info.caster?.AsUnit() is PlayerUnit { girlCreation.isActived: true };
}

/// <summary>One of these pilots takes part in the battle.</summary>
public sealed class IsGirlOnStageCondition(int[] girlIDs) : ICondition
{
    public bool IsTrue => Battle.instance.unitManager.players.Exists(pilot => girlIDs.Contains(pilot.GirlID));
}

/// <summary>The first of these pilots raised the event.</summary>
public sealed class TriggerGirlIDCondition(TriggerInfo info, int[] girlIDs) : ICondition
{
    public bool IsTrue => info.triggerUnit?.AsUnit() is PlayerUnit pilot && girlIDs is [var id, ..] && pilot.GirlID == id;
}

/// <summary>The effect's target is a pilot from one of these camps.</summary>
public sealed class GirlCampCondition(TriggerInfo info, int[] campInts) : ICondition
{
    public bool IsTrue =>
        info.GetTarget(false)?.AsUnit() is PlayerUnit pilot && campInts.Contains((int)pilot.girlCreation.girlData.GirlCamp);
}

/// <summary>Compares the number of pilots from a camp who are still standing.</summary>
public sealed class GirlNumOfCampCondition(int campInt, Threshold number) : ICondition
{
    public bool IsTrue => number.IsMetBy(Battle.instance.unitManager.players.Count(Counts));

    private bool Counts(PlayerUnit pilot) => !pilot.isDead && (int)pilot.girlCreation.girlData.GirlCamp == campInt;
}
