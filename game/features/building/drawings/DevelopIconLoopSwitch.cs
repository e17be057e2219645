/*
 * Shows one picture with its grade out of the list that Show hands in, and OnStep moves on once
 * waitTime has passed. Every move goes through Turn, which also restarts the time, so a new list
 * begins with its first piece.
 */
namespace Tideward.Features.Building;

/// <summary>Shows the pieces that a slot may bring, one after the other.</summary>
public sealed class DevelopIconLoopSwitch : Component
{
    /// <summary>In seconds, for each piece.</summary>
    public float waitTime = 1;

    [Part] private Image picture = null!;
    [Part] private GradePlate grade = null!;

    private IReadOnlyList<(WidgetData Piece, WidgetQualityType Quality)> pieces = [];
    private int index;
    private float runTime;

    /// <summary>Otherwise the first piece stays.</summary>
    public bool isUpdate { private get; set; }

    public void Show(IReadOnlyList<(WidgetData Piece, WidgetQualityType Quality)> shown)
    {
        pieces = shown;
        Turn(0);
    }

    protected override void OnStep()
    {
        if (!isUpdate || pieces.Count < 2)
            return;
        runTime += Clock.Delta;
        // The remainder leads back to the start: of three pieces, index 2 is followed by 0.
        if (runTime > waitTime)
            Turn((index + 1) % pieces.Count);
    }

    private void Turn(int next)
    {
        (index, runTime) = (next, 0);
        picture.Node.Active = grade.Node.Active = pieces.Count > 0;
        if (pieces.Count == 0)
            return;
        picture.Sprite = Game.Load<Sprite>(pieces[index].Piece.Icon);
        grade.Grade = pieces[index].Quality.ToString();
    }
}
