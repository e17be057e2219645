namespace Tideward.Map;

/// <summary>Takes that share of a whole life from every enemy. One that has none left is off the map, without a battle.</summary>
public sealed class NavSkillBombard : NavSkill
{
    protected override void Work()
    {
        foreach (var agent in navAgents)
        {
            if (!agent.IsFoe)
                continue;
            agent.Pin.Shake();
            agent.CurHP -= value;
        }
    }
}

/// <summary>Brings every squad that share of a whole life.</summary>
public sealed class NavSkillHpAdder : NavSkill
{
    protected override bool IsForSquads => true;

    protected override void Work()
    {
        foreach (var agent in navAgents)
        {
            if (agent is NavPlayer)
                agent.CurHP += value;
        }
    }
}

/// <summary>Brings every squad some rounds of ammunition.</summary>
public sealed class NavSkillBulletAdder : NavSkill
{
    protected override bool IsForSquads => true;

    protected override void Work()
    {
        foreach (var agent in navAgents)
        {
            if (agent is NavPlayer squad)
                squad.CurBulletNumber += (int)value;
        }
    }
}

/// <summary>Hides the squads in its circle. They stay hidden when they walk on.</summary>
public sealed class NavSkillInvisible : NavSkill
{
    /// <summary>The row of <see cref="NavBuffData"/> that hides them.</summary>
    public int buff = 12;

    protected override void Work()
    {
        foreach (var agent in navAgents)
        {
            if (agent is NavPlayer)
                agent.BuffContainer.AddNavBuff(buff);
        }
    }
}

/// <summary>Leaves enemies in it that percentage of their sight, for as long as it hangs there.</summary>
public sealed class NavSkillSmogbomb : NavSkill
{
    private const float FullPercent = 100;

    protected override void Work()
    {
        navAgents.Clear();
        Stay();
    }

    protected override void Stay()
    {
        foreach (var piece in Map.navAIs)
        {
            if (!piece.IsFoe || IsInside(piece) == navAgents.Contains(piece))
                continue;
            if (navAgents.Remove(piece))
                piece.LookRange /= value / FullPercent;
            else
                Cloud(piece);
        }
    }

    protected override void Leave()
    {
        foreach (var agent in navAgents)
            ((NavAI)agent).LookRange /= value / FullPercent;
    }

    private void Cloud(NavAI piece)
    {
        navAgents.Add(piece);
        piece.LookRange *= value / FullPercent;
    }
}
