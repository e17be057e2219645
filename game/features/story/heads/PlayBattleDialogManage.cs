namespace Tideward.Features.Story;

/// <summary>The boxes of the speakers during a battle, stacked down the two sides of the screen.</summary>
public sealed class PlayBattleDialogManage : Component
{
    private const int SlotsOnASide = 10;

    public Template leftAsset = null!, rightAsset = null!;

    [Part] private Node group = null!;
    private readonly List<PlayBattleDialog> dialogs = [];

    public PlayBattleDialog? currentDialog { get; private set; }

    /// <summary>Makes the character's box the one that speaks; she gets one if she has none.</summary>
    public void CreateRole(DialogRoleInfoData role, int skin, bool isLeft)
    {
        currentDialog?.SetAsCurrent(false);
        currentDialog = dialogs.FindLast(box => box.roleId == role.ID) ?? AddDialog(role, skin, isLeft);
        currentDialog.SetAsCurrent(true);
    }

    /// <summary>Readies the current box for a line, and sends away the boxes that have stayed long enough.</summary>
    public TextAnimation? Say(DialogRoleMessageAction rolemsg)
    {
        if (currentDialog is not { } speaker)
            return null;
        speaker.liveCount = rolemsg.liveCount;
        speaker.figure.SetFace((Mood)rolemsg.faceIndex);
        foreach (var box in dialogs.FindAll(box => box != speaker && box.liveCount > 0))
        {
            if (--box.liveCount == 0)
                RemoveDialog(box);
        }

        return speaker.text;
    }

    private void RemoveDialog(PlayBattleDialog box)
    {
        dialogs.Remove(box);
        box.Leave();
    }

    private PlayBattleDialog AddDialog(DialogRoleInfoData role, int skin, bool isLeft)
    {
        var taken = dialogs.Where(box => box.isLeft == isLeft).Select(box => box.index);
        var box = (isLeft ? leftAsset : rightAsset).Spawn<PlayBattleDialog>(group);
        box.Init(role, skin, Enumerable.Range(0, SlotsOnASide).Except(taken).FirstOrDefault());
        dialogs.Add(box);
        return box;
    }
}
