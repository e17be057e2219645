namespace Tideward.Battles.AI;

/// <summary>Sets a variable in the unit's own tree, or in those of all monsters with an id.</summary>
public sealed class UnitSetInt : UnitTask
{
    public Shared<int> monsterId = 0;
    public Shared<string> key = "";
    public Shared<int> value = 0;

    protected override void OnStart()
    {
        foreach (var other in monsterId.Value == 0 ? [role] : Battle.Finder.GetUnitsByMonsterId(monsterId.Value))
            other.aiManager.SetVariableValue(key.Value, value.Value);
    }
}

/// <summary>Replaces the tree that runs this task: how a boss enters its next phase.</summary>
public sealed class UnitSetAI : UnitTask
{
    public Shared<string> ai = "";

    protected override void OnStart() => unit.SetAI(ai.Value);
}

/// <summary>Hands the battle's music over to another piece, as bosses do at half their hull.</summary>
public sealed class SetBattleMusic : UnitTask
{
    public Shared<int> music = 0;

    protected override void OnStart() => Game.instance.Run(Battle.instance.levelController.PlayBGM(music.Value));
}

/// <summary>Makes the unit aim at these camps, or at its opponents again when none is named.</summary>
public sealed class UnitSetTargetCamp : UnitTask
{
    public Camp[] camps = [];

    protected override void OnStart() => unit.SetTargetCamp(camps);
}
