namespace Tideward.Debugging;

/// <summary>
/// The battle of one demonstration. It is never won; the panel over it leads to the next, or back to the gallery.
/// </summary>
internal sealed class ArenaSortie : TrialSortie
{
    private const int Lead = 1, Friend = 2;

    private ArenaSortie(Demonstration shown)
        : base(AnyStage, Squads.OfStory(Lead, Friend))
    {
        Shown = shown;
        Script = new StagePartData { winCond = StagePartData.WinCond.None, scene = "FieldWasteland" };
        Script.Nodes.Add(new StagePartData.Delay { Sec = float.MaxValue });
    }

    public Demonstration Shown { get; }

    public static ArenaSortie Of(Demonstration shown)
    {
        // A story pilot wears what her row says.
        const int ownWeapon = 30141;
        DatasManager.Get<StoryGirlData>(Lead)!.BaseEquip1 = [shown.Weapon > 0 ? shown.Weapon : ownWeapon, 1];
        return new ArenaSortie(shown);
    }

    public static IEnumerator<Wait> Enter(Demonstration shown)
    {
        Battle.IsAutoFight = Battle.IsAutoSkill = false;
        yield return Wait.For(Battle.StartBattle(Of(shown)));
        yield return Wait.Until(static () => Battle.instance.levelController.IsLevelRunningAndNoTimePaused);
        Game.Load<Template>(nameof(ArenaPanel))!.Spawn<ArenaPanel>(Battle.instance.battleUI.Node)!.Show(shown);
    }

    public override IEnumerator<Wait> Return(bool won)
    {
        yield return Wait.For(Battle.EndBattle());
        OLUIPage.ShowPage<GalleryPage>();
    }
}
