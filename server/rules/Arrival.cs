namespace Tideward.Server;

/// <summary>The answer to a login: every record that no later operation fetches.</summary>
internal static class Arrival
{
    public static void Welcome(Player player, bool isRepeat)
    {
        if (!isRepeat)
        {
            player.Profile.Logintimes++;
            player.Profile.LastLoginTime = player.Now.Milliseconds;
        }

        // New content may have added stages after those the player has won, or changed what her mecha are worth.
        Progress.OpenAllEarned(player);
        foreach (var pilot in player.All<ProtoGirl>())
            Power.Update(player, pilot);
        PassingTime.CatchUp(player);

        player.SendAll<ProtoPlayer>();
        player.SendAll<ProtoGirl>();
        player.SendAll<ProtoWidget>();
        player.SendAll<ProtoWidgetGroup>();
        player.SendAll<ProtoBattleGroup>();
        player.SendAll<ProtoItem>();
        player.SendAll<ProtoStage>();
        player.SendAll<ProtoArea>();
        player.SendAll<ProtoAreaMission>();
        player.SendAll<ProtoNightmareStage>();
        player.SendAll<ProtoSevenLogin>();
        player.SendAll<ProtoSeriesLogin>();
        player.SendAll<ProtoCG>();
        player.SendAll<ProtoMCVBase>();
        player.SendAll<ProtoMCVRoom>();
        player.Send(player.Only<ProtoTodayTotalInfo>());
        player.Send(player.Only<ProtoDailyFlag>());
        player.Send(player.Only<ProtoTechTree>());
        player.Send(player.Only<ProtoATPlayer>());
    }
}
