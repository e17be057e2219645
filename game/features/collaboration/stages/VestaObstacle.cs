using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>What keeps the player from one of the guests' stages, and the way on from there.</summary>
internal static class VestaObstacle
{
    private const int NoEnergyText = 10014185, NoBattleText = 10014186;
    private const int RefillText = 10014188, StayText = 10010174;

    /// <summary>The text that says so; 0 if nothing does.</summary>
    public static int Of(VestaStageData stage) =>
        stage.BattlesLeft(DataCenter.Data.protoVestaChapterDic.GetValueOrDefault(stage.Chapter)) == 0 ? NoBattleText
        : VestaVisit.EnergyNow.Value < stage.EnergyCost ? NoEnergyText
        : 0;

    public static void Explain(int obstacle)
    {
        if (obstacle == NoEnergyText)
            UGUITools.ShowVestaAlert(
                GetLanguageString(obstacle), GetLanguageString(RefillText), GetLanguageString(StayText),
                () => OLUIPage.ShowPage<VestaEnergyExchangePage>(), refusal: InterfaceSound.Error);
        else
            GuestTexts.Tell(obstacle);
    }
}
