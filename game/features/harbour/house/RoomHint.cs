/*
 * Boils the build, store, orders and crew of a room, or the build of the bridge, down to one
 * state, and shows it as a picture beside a countdown. Show leads the way: StateOf or
 * StateOfBridge finds the state, LookOf its picture and colour, and Left the time of a build. The
 * order of the checks ranks the states, so the first that holds hides the rest. When a countdown
 * ends, Show runs again.
 */
namespace Tideward.Features.Harbour;

/// <summary>What a room needs, at a glance.</summary>
public enum HintState
{
    /// <summary>
    /// Has to stay the zero value: shown starts with it, so the first need of a room counts as a
    /// change and swells.
    /// </summary>
    None,
    IntelReady,
    FoodReady,
    WaterReady,
    PowerReady,
    Stalled,
    PilotsTired,
    NoOrder,
    EnergyFull,
    BuildComplete,
    OrderReady,
    WaterFull,
    PowerFull,
    FoodFull,
    IntelFull,
    WorkshopFull,
}

/// <summary>Hangs in front of a room: a picture of what it needs, and the time that is left of a build.</summary>
public sealed class RoomHint : Component
{
    private static readonly Color Gold = Palette.Buoy, Pale = Palette.Foam;

    [Part] private Node mark = null!, tag = null!;
    [Part] private Image disc = null!, icon = null!;
    [Part("words")] private BaseCarTimeCount time = null!;
    [Part("tag")] private Image plate = null!;

    private HintState shown;

    /// <param name="room">Null for the bridge.</param>
    public void Show(ProtoMCVRoom? room)
    {
        var state = room is null ? StateOfBridge() : StateOf(room);
        var (sprite, color) = LookOf(state);
        mark.Active = state != HintState.None;
        if (mark.Active)
            (icon.Sprite, disc.Color) = (Game.Load<Sprite>(sprite), color);
        // Only a change of state swells the mark. Show can be called repeatedly for the same
        // state, and the mark then stays still.
        if (state != shown && mark.Active)
            Tween.To(0.4f, 1, 0.3f, swell => mark.Get<Box>()!.Swell = swell).Eased(Ease.OutBack).On(this).InRealTime();
        shown = state;

        var left = room is null ? BuildLeftOfBase() : BuildLeft(room);
        tag.Active = left > TimeSpan.Zero;
        if (tag.Active)
            time.StartCountDown(left!.Value, () => Show(room));
    }

    /// <summary>
    /// Leaves shown as it was, so a later Show with the same state brings the mark back without a
    /// swell.
    /// </summary>
    public void ShowWords(string text, bool isUrgent)
    {
        mark.Active = false;
        tag.Active = text != "";
        time.SetStaticText(text);
        plate.Sprite = Game.Load<Sprite>(isUrgent ? "ui_button_primary_normal" : "ui_panel_dark");
    }

    /// <summary>
    /// A finished build goes before everything else, but a running one hides nothing. With nothing
    /// built, BuildLeft is null, the comparison is false and the checks go on.
    /// </summary>
    public static HintState StateOf(ProtoMCVRoom room)
    {
        if (BuildLeft(room) <= TimeSpan.Zero)
            return HintState.BuildComplete;
        if (room.ProduceSourceInfo is not null)
            return StateOfStore(room);
        if (room.ProduceOrderInfo is not null)
            return StateOfOrders(room);
        var isBunkroom = room.Row()?.RoomFunction == EBaseCarRoomClassify.eRoomRest;
        return isBunkroom && room.Staff().Exists(pilot => pilot.IsRested()) ? HintState.EnergyFull : HintState.None;
    }

    private static HintState StateOfStore(ProtoMCVRoom room)
    {
        // This is 0 for an empty store, which leaves the room to StateOfWork. Without a known
        // limit, made >= limit is false, so the store is shown as ready and not as full.
        var made = room.Store().Values.FirstOrDefault(amount => amount > 0);
        var limit = DatasManager.TryGet1<MCVRoomFunctionData>(room.LevelRow()?.ProduceFunction ?? 0)?.ProduceLimit;
        return room.Row()?.RoomType switch
        {
            EBaseCarRoomType.eRoomWater when made > 0 => made >= limit ? HintState.WaterFull : HintState.WaterReady,
            EBaseCarRoomType.eRoomFood when made > 0 => made >= limit ? HintState.FoodFull : HintState.FoodReady,
            EBaseCarRoomType.eRoomPower when made > 0 => made >= limit ? HintState.PowerFull : HintState.PowerReady,
            _ => StateOfWork(room),
        };
    }

    private static HintState StateOfOrders(ProtoMCVRoom room)
    {
        // In a queue of 3, two finished orders are ready and three are full. With none finished,
        // an empty list asks for an order, and any other goes to StateOfWork.
        var done = BaseCarManager.GetOrderOverCount(room);
        if (done == 0)
            return room.Orders().Count == 0 ? HintState.NoOrder : StateOfWork(room);
        var isFull = done >= room.LevelRow()?.OrderQueueSize;
        if (room.Row()?.RoomType == EBaseCarRoomType.eRoomInfo)
            return isFull ? HintState.IntelFull : HintState.IntelReady;
        return isFull ? HintState.WorkshopFull : HintState.OrderReady;
    }

    private static HintState StateOfWork(ProtoMCVRoom room)
    {
        if (!BaseCarManager.IsDry && room.Staff().Exists(pilot => pilot.Energy < room.WorkEnergy()))
            return HintState.PilotsTired;
        var isStopped = room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eStop && !BaseCarManager.IsSavingPower;
        return isStopped ? HintState.Stalled : HintState.None;
    }

    public static HintState StateOfBridge() => BuildLeftOfBase() <= TimeSpan.Zero ? HintState.BuildComplete : HintState.None;

    private static TimeSpan? BuildLeftOfBase() =>
        DataCenter.Data.MCVData is { } home ? Left(home.BuildMinutes(), home.StartTimestamp) : null;

    /// <summary>Null when nothing is built.</summary>
    private static TimeSpan? BuildLeft(ProtoMCVRoom room) => Left(room.BuildMinutes(), room.StartTimestamp);

    /// <summary>
    /// A build of 30 minutes begun 12 minutes ago has 18 left. Begun 31 minutes ago it has minus 1,
    /// which the callers read as complete.
    /// </summary>
    private static TimeSpan? Left(int? minutes, long start) =>
        minutes is { } all ? TimeSpan.FromMinutes(all) - DataTools.DeltaTime(start) : null;

    /// <summary>
    /// Ready and full share a picture and differ in the disc, which is gold for whatever is full.
    /// None falls to the last case, whose sprite Show doesn't load because the mark is off.
    /// </summary>
    private static (string Sprite, Color Disc) LookOf(HintState state) => state switch
    {
        HintState.WaterReady => ("icon_big-wave", Palette.Glass),
        HintState.WaterFull => ("icon_big-wave", Gold),
        HintState.FoodReady => ("icon_oyster-pearl", Color.FromHex(0x9CCB6B)),
        HintState.FoodFull => ("icon_oyster-pearl", Gold),
        HintState.PowerReady => ("icon_lightning-arc", Pale),
        HintState.PowerFull => ("icon_lightning-arc", Gold),
        HintState.IntelReady => ("icon_envelope", Pale),
        HintState.IntelFull => ("icon_envelope", Gold),
        HintState.OrderReady => ("icon_cargo-crate", Pale),
        HintState.WorkshopFull => ("icon_cargo-crate", Gold),
        HintState.Stalled => ("icon_pause-button", Palette.Coral),
        HintState.PilotsTired => ("icon_bed", Palette.Coral),
        HintState.NoOrder => ("icon_scroll-unfurled", Pale),
        HintState.EnergyFull => ("icon_battery-100", Palette.Glass),
        HintState.BuildComplete => ("icon_gear-hammer", Gold),
        _ => ("", Pale),
    };
}
