/*
 * Checks how a pilot's picture mixes her mood with lip sync. Say feeds LipSync a voice line, Look
 * reads back the brows and mouth sprites, and after the voice is hidden the face has to return to
 * calm.
 */
namespace Tideward.Tests.Pilots;

public sealed class PilotPictureTests : GameTest
{
    private const string Voice = "CV_Mio";
    private const int Stern = 2;

    public PilotPictureTests() => TestContent.LoadTables();

    [Fact]
    public void Her_face_follows_her_voice_but_nothing_takes_her_joy()
    {
        var picture = Game.Load<Template>("PilotPicture")!.Spawn<PilotPicture>(OLUIRoot.Create().normalRoot);
        picture.Show(DatasManager.Get<GirlSkinData>(1201));
        Until(() => picture.Face.Active);
        Assert.Equal("cast_mio_brows_calm cast_mio_mouth_0_0", Look());

        Say(level: 3);
        Assert.Equal("cast_mio_brows_stern cast_mio_mouth_2_3", Look());
        // The mood outranks the line's Stern: the first mouth digit goes from 2 to 1, while the
        // last keeps level 3 because the voice is still shown.
        picture.Mood = Mood.Joy;
        Frames(1);
        Assert.Equal("cast_mio_brows_happy cast_mio_mouth_1_3", Look());

        picture.Mood = Mood.Calm;
        LipSync.Show(Voice, false);
        Seconds(0.6f);
        Assert.Equal("cast_mio_brows_calm cast_mio_mouth_0_0", Look());

        string Look() => $"{SpriteOf("brows")} {SpriteOf("mouth")}";
        string? SpriteOf(string layer) => picture.Face.Require<Image>(layer).Sprite?.Name;
    }

    private void Say(int level)
    {
        LipSync.Show(Voice, true);
        LipSync.Frame(Voice, level, Stern, -1);
        Frames(1);
    }
}
