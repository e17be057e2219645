namespace Tideward.Media;

/// <summary>
/// Moves the mouths of the skeleton beside it by swapping attachments, named by speaker, face and level ("a0_2"), and
/// plays the voice's expression on track 1.
/// </summary>
public sealed class SlotMouth : MouthView
{
    private const int FaceTrack = 1;
    private const string Expression = "expression";

    /// <summary>One slot for each speaker, joined by commas.</summary>
    public string shotName = "";

    public int testFace;

    /// <summary>Ignores the faces that voices ask for.</summary>
    public bool lockFace;

    private string[] shotNames = [];
    private Skeleton? skel;
    private int? shownFace;

    public SlotMouth() => actor = -1;

    public override void SetTextureIndex(string name, int index, int face = -1, int actor = -1)
    {
        base.SetTextureIndex(name, index, face, actor);
        if (Accepts(name) && face >= 0 && !lockFace && face != shownFace)
            ChangeFace(face);
    }

    public void ChangeFace(int faceIndex)
    {
        var motion = Expression + faceIndex;
        shownFace = faceIndex;
        if (skel is null || skel.Motion == motion)
            return;

        // Started in step with the body.
        if (skel.Play(motion, loop: true, FaceTrack, startTime: skel.Current()?.Time ?? 0) is null)
            skel.Clear(FaceTrack);
    }

    public void TestChangeFace()
    {
        lockFace = true;
        ChangeFace(testFace);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        skel = Node.Get<Skeleton>();
        lockFace = false;
        shotNames = shotName.Split(',');
        ChangeFace(0);
    }

    protected override void OnStep()
    {
        if (!visible || skel is null)
            return;

        var face = skel.Current(FaceTrack)?.Motion.Name[^1] ?? '0';
        for (var speaker = 0; speaker < shotNames.Length; speaker++)
        {
            var level = (char)('0' + (actor == -1 || actor == speaker ? gT : 0));
            var letter = (char)('a' + speaker);
            var slot = skel.FindSlot(shotNames[speaker]);
            slot?.Attachment = slot.Find([letter, face, '_', level]) ?? slot.Find([letter, '0', '_', level]) ?? slot.Attachment;
        }
    }
}
