namespace Tideward.Features.Story;

/// <summary>The last page of the story: the fleet at the shore with everybody who is aboard, then who made the game.</summary>
public sealed class DialogEnding : Component
{
    private const float SheetSeconds = 0.6f, AutoSeconds = 10;

    /// <summary>So many pilots fill the width. Fewer stand nearer.</summary>
    private const float FullRow = 24, Nearest = 1.35f;

    /// <summary>The scenes of the story are numbered by stage, and come before all others.</summary>
    private const int ScenesOfAStage = 10, FirstSideStory = 900_000;

    [Part(".")] private StateMachine animator = null!;
    [Part] private Node crew = null!;
    [Part] private Label count = null!;
    [Part] private Group aboard = null!, makers = null!;
    [Part] private Button btn_next = null!;

    private bool goesOn;

    /// <summary>Whoever has a part in the last two stages is at the shore, hired or not.</summary>
    private static IEnumerable<int> Visitors
    {
        get
        {
            var scenes = DatasManager.Gets<DialogActionDatas>().Where(scene => scene.ID < FirstSideStory).ToList();
            var last = scenes.Max(scene => scene.ID / ScenesOfAStage);
            return scenes.Where(scene => scene.ID / ScenesOfAStage >= last - 1)
                .SelectMany(scene => scene.dataList.OfType<DialogCreateDialogRole>())
                .SelectMany(entry => entry.roleids)
                .Where(role => DatasManager.TryGet1<GirlData>(role) is not null);
        }
    }

    public void Next() => goesOn = true;

    /// <summary>Ends when the reader has seen both sheets. A story that runs by itself turns them, too.</summary>
    public IEnumerator<Wait> Show(Func<bool> isAuto)
    {
        btn_next.OnClick = _ => Next();
        LineUp([.. DataCenter.Data.Girls.Keys.Union(Visitors).Order()]);
        yield return Wait.For(AnimatorUtils.Play(animator, ViewMotion.Show));
        yield return Wait.For(Read(aboard, isAuto));
        aboard.FadeTo(0, SheetSeconds).InRealTime();
        yield return Wait.For(Read(makers, isAuto));
    }

    /// <summary>Visitors stand there, too, and aren't counted.</summary>
    private void LineUp(int[] pilots)
    {
        count.Text = string.Format(count.Text, DataCenter.Data.Girls.Count);
        crew.LocalScale = new(Math.Clamp(FullRow / Math.Max(pilots.Length, 1), 1, Nearest));
        foreach (var pilot in pilots)
        {
            var cell = Game.Load<Template>("DialogEndingPilot")!.Spawn(crew);
            cell.Require<Image>("Figure").Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(pilot)?.MapHeadIcon ?? "");
            cell.Require<Label>("Name").Text = DatasManager.TryGet1<DialogRoleInfoData>(pilot)?.dialogRoleName ?? "";
        }
    }

    private IEnumerator<Wait> Read(Group sheet, Func<bool> isAuto)
    {
        goesOn = false;
        sheet.FadeTo(1, SheetSeconds).InRealTime();
        for (var seconds = 0f; !goesOn && !(isAuto() && seconds > AutoSeconds); seconds += App.SeenDelta)
            yield return Wait.Frame;
    }
}
