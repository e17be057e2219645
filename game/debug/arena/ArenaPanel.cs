/*
 * Shows the name and description of one demonstration, adds an Arena to the battle and plays the
 * demonstration there once the foes have arrived. The buttons and keys lead to Go, which starts a
 * whole new battle with a new panel, even to repeat the same demonstration.
 */
namespace Tideward.Debugging;

/// <summary>Says what the arena shows, and leads on: by its buttons, or by the arrow keys and `Space`.</summary>
internal sealed class ArenaPanel : Component
{
    [Part] private Label title = null!, about = null!;
    [Part] private Button previous = null!, again = null!, next = null!, leave = null!;

    private Demonstration shown = null!;

    public void Show(Demonstration demonstration)
    {
        shown = demonstration;
        title.Text = demonstration.Name;
        about.Text = demonstration.About;
        previous.OnClick = _ => Go(-1);
        again.OnClick = _ => Go(0);
        next.OnClick = _ => Go(1);
        // Run by the game rather than by this panel, which hangs under the battle that Return
        // ends.
        leave.OnClick = _ => Game.instance.Run(Battle.instance.sortie.Return(won: false));
        Run(Play(Battle.instance.Node.Add<Arena>()));
    }

    protected override void OnStep()
    {
        if (Input.WentDown(Key.Left))
            previous.Press();
        else if (Input.WentDown(Key.Right))
            next.Press();
        else if (Input.WentDown(Key.Space))
            again.Press();
    }

    private IEnumerator<Wait> Play(Arena arena)
    {
        yield return Wait.Until(() => arena.IsReady);
        shown.Play(arena);
    }

    private void Go(int steps)
    {
        var all = Demonstration.All().FindAll(each => each.Section == shown.Section);
        // Matches by text because All() builds new records, whose delegates need not be equal.
        // Adding the count keeps the remainder from going negative: among 5, a step back from
        // place 0 gives 0 - 1 + 5 = 4, the last.
        var place = all.FindIndex(each => each.Name == shown.Name && each.About == shown.About) + steps + all.Count;
        Game.instance.Run(ArenaSortie.Enter(all[place % all.Count]));
    }
}
