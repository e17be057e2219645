namespace Tideward.Debugging;

/// <summary>Lets two teams of story pilots fight each other, without login or server, again and again.</summary>
public sealed class TrialDuel : Component
{
    /// <summary>Rows of <see cref="StoryGirlData"/>. The player leads the first team.</summary>
    public int[] pilots = [], rivals = [];

    /// <summary>The rivals come one at a time.</summary>
    public bool relay;

    protected override void OnStart() => Game.instance.Run(Open());

    private IEnumerator<Wait> Open()
    {
        yield return Wait.For(DatasManager.LoadBaseData());
        yield return Wait.For(Battle.StartBattle(new DuelSortie(pilots, rivals, relay)));
    }
}

/// <summary>A duel between two teams of story pilots.</summary>
internal sealed class DuelSortie : TrialSortie
{
    private readonly int[] rivals;

    public DuelSortie(int[] pilots, int[] rivals, bool relay)
        : base(AnyStage, Squads.OfStory(pilots))
    {
        (this.rivals, IsRelay) = (rivals, relay);
        Script = new StagePartData { winCond = StagePartData.WinCond.None, scene = "FieldWasteland" };
        Script.Nodes.Add(new StagePartData.Delay { Sec = float.MaxValue });
    }

    public override bool IsPVPStage => true;

    public override bool IsRelay { get; }

    public override IEnumerable<GirlCreation> LineUpRivals() => Squads.OfStory(rivals).LineUp([]);

    public override IEnumerator<Wait> Return(bool won) => Battle.StartBattle(this);
}
