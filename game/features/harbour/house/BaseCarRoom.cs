namespace Tideward.Features.Harbour;

/// <summary>A room of the house: whole once the base has it, and until then as it was found.</summary>
public sealed class BaseCarRoom : Component
{
    private const int OpensText = 10070211, NotReadyText = 10070212;

    private static readonly Color Unlit = Color.FromHex(0x6F7596);

    public int roomPos;

    [Part(".")] public Button button = null!;
    [Part] private Image picture = null!;
    [Part] private HouseLamp[] lamps = [];

    private MCVRoomData row = null!;
    private RoomHint hint = null!;

    public bool IsThere => roomPos == BaseCarManager.jianqiaoPos || BaseCarManager.GetProtoMCVRoomByPos(roomPos) is not null;

    /// <summary>What has to happen before the player can go in.</summary>
    public string Opening =>
        Array.Find(DatasManager.Gets<MCVCenterData>(), level => level.UnlockRoom.Contains(row.ID)) is { } level
        ? DataTools.GetLanguageString(OpensText, level.MCVLevel, row.RoomName)
        : DataTools.GetLanguageString(NotReadyText, row.RoomName);

    public void SetUp(MCVRoomData first, RoomHint above)
    {
        (row, roomPos, hint) = (first, first.RoomPos, above);
        hint.Node.Get<Box>()!.At = Node.Get<Box>()!.At;
    }

    /// <summary>Shows it as the records have it.</summary>
    public void Hint()
    {
        var record = BaseCarManager.GetProtoMCVRoomByPos(roomPos);
        var isDark = BaseCarManager.IsSavingPower && roomPos != BaseCarManager.jianqiaoPos;
        ShowPicture(record?.Row() ?? row, isWhole: IsThere, isLit: IsThere && !isDark);
        if (IsThere)
            hint.Show(record);
        else
            hint.ShowWords("", isUrgent: false);
    }

    /// <summary>Shows it in the days of the repairs.</summary>
    /// <param name="words">What hangs in front of it; "" for nothing.</param>
    public void ShowRepair(bool isWhole, bool isOpen, string words)
    {
        ShowPicture(row, isWhole, isWhole || isOpen);
        hint.ShowWords(words, isOpen);
    }

    /// <summary>
    /// The same drawing for a player who stands in front of it: as large as the screen, with thin lines and more to see.
    /// </summary>
    public static string CloseUp(string image) => $"story_{image}_close";

    /// <summary>The drawing with holes for windows.</summary>
    public static string OpenImage(MCVRoomData room) => room.RoomImage.Replace("room_", "inside_", StringComparison.Ordinal);

    /// <summary>The same with lamps that hang still.</summary>
    public static string LitImage(MCVRoomData room) => room.RoomImage.Replace("room_", "lit_", StringComparison.Ordinal);

    public static string BrokenImage(MCVRoomData room) => room.RoomImage.Replace("room_", "broken_", StringComparison.Ordinal);

    /// <summary>The drawing for the house has no lamps in it, since they sway.</summary>
    private void ShowPicture(MCVRoomData shown, bool isWhole, bool isLit)
    {
        picture.Sprite = Game.Load<Sprite>(
            isWhole ? OpenImage(shown) : BrokenImage(shown));
        picture.Color = isLit ? Color.White : Unlit;
        foreach (var (index, lamp) in lamps.Index())
        {
            lamp.Node.Active = isWhole && isLit && index < shown.Lamps.GetLength(0);
            if (lamp.Node.Active)
                lamp.Hang(picture.Box.Size, shown.Lamps[index, 0], shown.Lamps[index, 1]);
        }
    }
}
