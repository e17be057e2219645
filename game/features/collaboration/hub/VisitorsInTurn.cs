namespace Tideward.Features.Collaboration;

/// <summary>The guests show up one after the other, each with the way she says hello. Only the first carries water.</summary>
public sealed class VisitorsInTurn : Component
{
    private const int HelloText = 10050441;

    /// <summary>Seconds that each of them stays.</summary>
    public float loopDelayTime = 12;

    [Part] private PilotPicture leftIcon = null!;
    [Part] private Label hello = null!;

    private int currentIconIndex = -1;
    private float timer;

    public void Next()
    {
        timer = 0;
        currentIconIndex = (currentIconIndex + 1) % (VestaVisit.LastVisitor - VestaVisit.FirstVisitor + 1);
        var visitor = DatasManager.Get<GirlData>(VestaVisit.FirstVisitor + currentIconIndex)!;
        leftIcon.Show(DatasManager.Get<GirlSkinData>(visitor.BasicSkin), Mood.Smile);
        leftIcon.Node.Get<UIGlitchTransition>()!.Play();
        hello.Text = DataTools.GetLanguageString(HelloText + currentIconIndex);
    }

    protected override void OnStep()
    {
        timer += Clock.Delta;
        if (timer >= loopDelayTime)
            Next();
    }
}
