namespace Tideward.Data;

/// <summary>How the visitors of the guest harbour warm to the player.</summary>
public static class GuestPilots
{
    public const int MostLikeability = 30;

    /// <summary>From then on a visitor has something to say, and later more of it.</summary>
    private const int Friendly = 16, Close = 30;

    public enum StageState
    {
        Locked,
        Reached,
        Taken,
    }

    /// <summary>The only thing that they take.</summary>
    public static int Gift => DataTools.GetSystemId("VestaPilotItem");

    /// <summary>How many of them the stages drop in a season.</summary>
    public static int MostDropped => DataTools.GetSystemData<int>("VestaPilotItemMax");

    public static IEnumerable<int> All => DatasManager.Gets<VestaPilotFriendshipData>().Select(stage => stage.Pilot).Distinct();

    public static bool IsFriendly(int likeability) => likeability >= Friendly;

    public static bool IsClose(int likeability) => likeability >= Close;

    public static VestaPilotFriendshipData[] StagesOf(int pilot) =>
        Array.FindAll(DatasManager.Gets<VestaPilotFriendshipData>(), stage => stage.Pilot == pilot);

    /// <summary>As many gifts as the player has and the visitor still has room for.</summary>
    public static int MostGifts(int likeability, int owned) =>
        Math.Clamp(MostLikeability - likeability, 0, Math.Max(owned, 0)) / Math.Max(TechRoom.WorthOf(Gift), 1);

    /// <summary>How far the logged-in player is with an award of a visitor.</summary>
    public static StageState StateOf(VestaPilotFriendshipData stage) =>
        DataCenter.Data.protoVestaGirlDic.GetValueOrDefault(stage.Pilot) is not { } pilot || pilot.Likeability < stage.FriendShip
            ? StageState.Locked
            : pilot.RecievedAwards.Contains(stage.ID) ? StageState.Taken
            : StageState.Reached;

    extension(DataTools)
    {
        public static int GetVestaLikeability(int pilot) =>
            DataCenter.Data.protoVestaGirlDic.GetValueOrDefault(pilot)?.Likeability ?? 0;
    }
}
