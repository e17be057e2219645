/*
 * Waits for the tables, spawns the shelf on the normal layer and gives it a button for each
 * script, in order of ID.
 */
namespace Tideward.Debugging;

/// <summary>Lists the story scripts, so that a writer can watch any of them without playing up to it.</summary>
public sealed class StoryShelf : Component
{
    protected override void OnStart() => Run(Open());

    private static IEnumerator<Wait> Open()
    {
        yield return Wait.For(Game.instance.Run(DatasManager.LoadBaseData()));
        var view = Game.Load<Template>("StoryShelfView")!.Spawn(OLUIRoot.Create().LayerOf(UIType.Normal));
        var shelf = view.GetBelow<ScrollView>()!.Content.Node;
        foreach (var script in DatasManager.Gets<DialogActionDatas>().OrderBy(script => script.ID))
        {
            var button = Game.Load<Template>("ButtonPlain")!.Spawn<Button>(shelf);
            button.Node.Name = $"Script{script.ID}";
            button.Node.GetBelow<Label>()!.Text = $"{script.ID} {script.Name}";
            // The loop variable is new in each pass, so each button keeps its own script. Only a
            // HeadDialog is shown as if in battle.
            button.OnClick = _ =>
                DialogPage.ShowDialogPage(script.ID, isInBattle: script.dialogType == DialogActionDatas.HeadDialog);
        }
    }
}
