namespace Tideward.Battles.AI;

/// <summary>Gives every member another tree of its own.</summary>
public sealed class TeamSetAI : TeamAction
{
    public string ai = "";

    protected override void OnStart() => units.ForEach(member => member.SetAI(ai));
}

/// <summary>Tells the members which camps to fight.</summary>
public sealed class TeamSetTargetCamp : TeamAction
{
    public Camp[] camps = [];

    protected override void OnStart() => units.ForEach(member => member.SetTargetCamp(camps));
}

/// <summary>Breaks ranks: every member goes on with its own tree.</summary>
public sealed class TeamStopAI : TeamAction
{
    protected override void OnStart() => team.StopAI();
}

/// <summary>Tells the members to cease fire.</summary>
public sealed class TeamStopAttack : TeamAction
{
    protected override void OnStart() => units.ForEach(static member => member.StopAttack());
}
