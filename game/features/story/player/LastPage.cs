namespace Tideward.Features.Story;

/// <summary>
/// The story's last page, with everybody aboard and those who made the game. It follows the loot of the last stage, or the next
/// start if the game was closed before, and can be read again.
/// </summary>
public static class LastPage
{
    private const int Script = 900000048;

    /// <summary>Whether the first win of this stage has just ended the story.</summary>
    public static bool IsDueAfter(StageData stage) => DataTools.IsStoryOver
        && DataTools.GetMaxStage(isComplete: true) == stage && !DataTools.IsStageComplete(stage.ID, 1);

    /// <summary>The scenes after the win of this stage have been told.</summary>
    public static void ExpectAfter(StageData stage)
    {
        if (IsDueAfter(stage))
            Keep(true);
    }

    public static void Show() => DialogPage.ShowDialogPage(Script);

    /// <summary>Ends when the page has been read, or at once if the player has nothing to wait for.</summary>
    /// <param name="clearScreen">Runs behind the fade into it.</param>
    public static IEnumerator<Wait> Tell(Action? clearScreen = null)
    {
        if (!LocalUserStorage.isLastPageUnread)
            yield break;
        var isRead = false;
        DialogPage.ShowDialogPage(Script, clearScreen, () => isRead = true, stopBGM: true);
        yield return Wait.Until(() => isRead);
        Keep(false);
    }

    private static void Keep(bool isUnread)
    {
        LocalUserStorage.isLastPageUnread = isUnread;
        LocalUserStorage.Flush();
    }
}
