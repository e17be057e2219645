namespace Tideward.Features.Harbour;

/// <summary>A room seen from the side, with those who are in it.</summary>
public sealed class RoomStage : Component
{
    /// <summary>The floor line, from the middle of the picture.</summary>
    private const float Floor = -140;

    /// <summary>Where people stand on it: beside what fills the middle of most rooms.</summary>
    private static readonly float[] Places = [150, -150, -265, 20, 262];

    [Part] private Image room = null!;
    [Part] private Node crew = null!;
    [Part] private RoomFigure figure = null!;

    private readonly List<RoomFigure> figures = [];

    public void Show(MCVRoomData row, ProtoMCVRoom? record)
    {
        room.Sprite = Game.Load<Sprite>(row.RoomImage);
        var staff = record?.Staff() ?? [];
        while (figures.Count < staff.Count)
            figures.Add(UGUITools.CloneUIGameObject(figure, crew));
        foreach (var (index, each) in figures.Index())
        {
            each.Node.Active = index < staff.Count;
            if (index >= staff.Count)
                continue;
            each.Node.Get<Box>()!.At = new(Places[index % Places.Length], Floor);
            each.Show(staff[index], record!);
        }
    }
}

/// <summary>A pilot at work, or asleep on her feet.</summary>
public sealed class RoomFigure : Component
{
    private const float Breath = 0.012f;

    [Part] private Image body = null!;
    [Part] private Node spark = null!, sleep = null!;

    private float phase;

    public void Show(ProtoGirl pilot, ProtoMCVRoom room)
    {
        var skin = DatasManager.Get<GirlSkinData>(pilot.CurrentSKinId) ?? DataTools.GetGirlSkinDataByGrilId(pilot.Id);
        body.Sprite = Game.Load<Sprite>(skin?.MapHeadIcon ?? "");
        phase = pilot.Id;
        var isRest = room.Row()?.RoomFunction == EBaseCarRoomClassify.eRoomRest;
        var isAtWork = room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork;
        spark.Active = isAtWork && !isRest && room.RunningOrder() is not null;
        sleep.Active = isRest && isAtWork && !pilot.IsRested() || !isRest && !isAtWork && pilot.Energy < room.WorkEnergy();
    }

    protected override void OnStep()
    {
        var swell = 1 + Breath * MathF.Sin(Clock.Time * 2.4f + phase);
        body.Node.LocalScale = new(2 - swell, swell, 1);
    }
}
