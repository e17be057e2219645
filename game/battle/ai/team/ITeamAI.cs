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

/// <summary>The events that a team sends into its tree, each with the member's <see cref="AIUnitAction"/>.</summary>
public static class TeamBehaviorEvent
{
    public const string ADD_MEMBER = "addMember";
    public const string REMOVE_MEMBER = "removeMember";
}
