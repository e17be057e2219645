namespace Tideward.Server;

/// <summary>Changing the player's teams and the mecha in them.</summary>
internal static class Teams
{
    /// <summary>The team that fights when no other is chosen, so it is never empty.</summary>
    private const int First = 1;

    /// <summary>Rearranges the four teams that fight.</summary>
    public static void Arrange(Player player, Func<IReadOnlyList<string>[], IReadOnlyList<string>[]> change)
    {
        List<ProtoBattleGroup> teams = [.. player.All<ProtoBattleGroup>().Where(team => team.Id != TeamBays.SupportTeam)];
        IReadOnlyList<string>[] before = [.. teams.Select(team => team.WidgetGroups)];
        var changed = teams.Zip(change(before)).Where(team => !team.First.WidgetGroups.SequenceEqual(team.Second)).ToList();
        Refusal.If(
            changed.Exists(team => IsOut(player, team.First)), ErrorCode.BattleGroupInFighting);
        Refusal.If(changed.Exists(team => team.First.Id == First && team.Second.All(id => id == "")), ErrorCode.LastGirlNotDown);
        foreach (var (team, bays) in changed)
        {
            team.WidgetGroups = [.. bays];
            if (bays.All(id => id == ""))
                team.FightingStatus = BattleGroupFightingStatus.None;
        }

        foreach (var mecha in player.All<ProtoWidgetGroup>())
            mecha.BattleGroupId = teams.Find(team => team.WidgetGroups.Contains(mecha.Id))?.Id ?? 0;
    }

    public static void ArrangeSupport(Player player, Func<IReadOnlyList<string>, IReadOnlyList<string>> change)
    {
        var team = player.All<ProtoBattleGroup>().Require(TeamBays.SupportTeam);
        team.WidgetGroups = [.. change(team.WidgetGroups)];
    }

    /// <summary>A pilot who is on a voyage or works in a room of the base cannot change her place.</summary>
    public static void RefuseIfAway(ProtoGirl pilot, ProtoWidgetGroup mecha)
    {
        Refusal.If(mecha.IsExpedition, ErrorCode.Expeditioning);
        Refusal.If(pilot.RoomPos > 0, ErrorCode.GirlHasDispatched);
    }

    /// <summary>The pieces and the pilot of a mecha stay as they are while it is out.</summary>
    public static void RefuseIfOut(Player player, ProtoWidgetGroup mecha)
    {
        Refusal.If(mecha.IsExpedition, ErrorCode.Expeditioning);
        Refusal.If(
            player.All<ProtoBattleGroup>().Find(mecha.BattleGroupId) is { } team && IsOut(player, team),
            ErrorCode.BattleGroupInFighting);
    }

    /// <summary>
    /// A team keeps its landing place when the player leaves a map before the start, but until then it has gone nowhere.
    /// </summary>
    private static bool IsOut(Player player, ProtoBattleGroup team) =>
        team.FightingStatus != BattleGroupFightingStatus.None && StageRun.Current(player) is { HasMap: true };
}
