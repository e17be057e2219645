namespace Tideward.Server;

/// <summary>Renews the missions on the chapter map.</summary>
internal sealed class MissionBoard : Recurring
{
    public override long NextDue(Player player) => Missions.NextChange(player);

    public override void Renew(Player player) => Missions.Renew(player);
}
