namespace Tideward.Features.Harbour;

/// <summary>What the player can do about her supplies.</summary>
public enum SupplyWay
{
    None,

    /// <summary>The button for that is beside the strip.</summary>
    Collect,
    Restart,
    Light,
    Send,
    Change,
    Sleep,
}

// What the strip under the supplies says, where its button leads, and whether the door calls her.
public static partial class BaseCarManager
{
    /// <summary>
    /// The first that holds is told. While some of what runs out lies in a room, collecting it helps sooner than any shift.
    /// </summary>
    private static readonly SupplyNeed[] NeedsInOrder =
    [
        new(10051022, static left => (!IsDry || left.Hours == 0) && RoomThatNeedsHands is not null, SupplyWay.Send),
        new(10051033, static left => NeedsLight && left.Hours > 0, SupplyWay.Light),
        new(10051027, static _ => NeedsLight, SupplyWay.Light),
        new(10013157, static left => IsDry && left.Hours > 0, SupplyWay.Restart),
        new(10013156, static left => IsDry && left.IsReady, SupplyWay.Collect),
        new(10051031, static left => IsDry && (GetGirlListInTeam().Count == 0 || left.IsMade)),
        new(10051032, static _ => IsDry),
        new(10051010, static left => left.CanWait && RoomThatNeedsAShift is not null, SupplyWay.Change),
        new(10051025, static left => left.CanWait && RoomToSleepIn is not null, SupplyWay.Sleep),
        new(10051028, static left => left.WornOut is { } room && HasReliefInATeam(room)),
        new(10051029, static left => left.WornOut is not null),
        new(10013158, static left => left.Hours >= ManyHours),
        new(10051030, static left => !left.IsReady && left.Hours == 0, IsOfScarce: true),
        new(10013160, static left => !left.IsReady || left.Hours >= 5, IsOfScarce: true),
        new(10013161, static left => left.Hours >= FewHours, SupplyWay.Collect, IsOfScarce: true),
        new(10013162, static left => left.Hours == 1, SupplyWay.Collect, IsOfScarce: true),
        new(10013163, static _ => true, SupplyWay.Collect, IsOfScarce: true),
    ];

    /// <summary>What is most urgent, and where the player can see to it.</summary>
    public static (string Text, SupplyWay Way, ProtoMCVRoom? Room) Need()
    {
        if (SupplyOutlook.Now is not { } left)
            return ("", SupplyWay.None, null);
        var need = Array.Find(NeedsInOrder, need => need.Holds(left))!;
        var room = need.Way switch
        {
            SupplyWay.Send => RoomThatNeedsHands,
            SupplyWay.Change => RoomThatNeedsAShift,
            SupplyWay.Sleep => RoomToSleepIn,
            _ => null,
        };
        var words = DataTools.GetLanguageString(need.Text, need.IsOfScarce ? left.Hours : room?.Row()?.RoomName);
        return (need.IsOfScarce ? left.Names + words : words, need.Way, room);
    }

    /// <summary>What the player should know about her supplies, and whether a base that has run dry can be restarted.</summary>
    public static (string Text, bool CanRecover) SupplyTip()
    {
        var (text, way, _) = Need();
        return (text, way == SupplyWay.Restart);
    }

    /// <param name="Text">"{0}" takes the room that is spoken of, or the hours.</param>
    /// <param name="Holds">Whether it is so, if nothing before it is.</param>
    /// <param name="Way">What can be done about it.</param>
    /// <param name="IsOfScarce">Whether it follows the names of what runs out first.</param>
    private sealed record SupplyNeed(
        int Text, Func<SupplyOutlook, bool> Holds, SupplyWay Way = SupplyWay.None, bool IsOfScarce = false);

    /// <summary>What runs out first.</summary>
    /// <param name="Hours">For how many whole hours it lasts.</param>
    /// <param name="Scarce">Several may end at once.</param>
    private sealed record SupplyOutlook(int Hours, int[] Scarce)
    {
        private const int Opening = 10013159, AllOfThem = 10013186;

        private static readonly (int Supply, int First, int Next)[] Words =
            [(ItemIds.Food, 10012089, 0), (ItemIds.Water, 10012094, 10013164), (ItemIds.Power, 10012095, 10013165)];

        /// <summary>Null while the base uses nothing.</summary>
        public static SupplyOutlook? Now
        {
            get
            {
                var used = Model.MCVData is null ? [] : Array.FindAll(Words, static each => HoursLeft(each.Supply) is not null);
                if (used.Length == 0)
                    return null;
                var least = used.Min(static each => HoursLeft(each.Supply)!.Value);
                return new(least, [.. used.Select(static each => each.Supply).Where(supply => HoursLeft(supply) == least)]);
            }
        }

        /// <summary>Some of it waits to be collected.</summary>
        public bool IsReady { get; } = Array.Exists(Scarce, static supply => Uncollected(supply) > 0);

        public bool CanWait => Hours >= FewHours || !IsReady;

        /// <summary>Somebody makes it at this moment.</summary>
        public bool IsMade => Model.MCVRoomsDic.Values.Any(room =>
            room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork && Scarce.Contains(SupplyFrom(room)));

        /// <summary>Where all are tired, if that matters by now.</summary>
        public ProtoMCVRoom? WornOut => WornOutRooms.FirstOrDefault(room =>
            Hours >= ManyHours || (!IsReady && Scarce.Contains(SupplyFrom(room))));

        public string Names => DataTools.GetLanguageString(Opening) + (Scarce.Length == Words.Length
            ? DataTools.GetLanguageString(AllOfThem)
            : string.Concat(Words.Where(each => Scarce.Contains(each.Supply))
                .Select(static (each, place) => DataTools.GetLanguageString(place == 0 ? each.First : each.Next))));
    }
}
