namespace Tideward.Battles.AI;

/// <summary>A group of monsters as the tasks of its shared tree see it.</summary>
public interface ITeamAI
{
    List<AIUnitAction> memberList { get; }

    List<AIUnitAction> leaderList { get; }

    BaseUnit? target { get; }

    /// <summary>0 gives the members their own speeds back.</summary>
    float teamMoveSpeed { get; set; }

    void StartAI();

    void StopAI();
}
