namespace Tideward.Features.Harbour;

/// <summary>The people in a room under repair, and what they say.</summary>
public sealed class RepairTalkUI : Component
{
    /// <summary>A single speaker takes the last of the four places.</summary>
    private const int Alone = 3;

    private const float Metre = 66, AboveHead = 340;

    [Part] public Button tap = null!;
    [Part] private Node[] figures = [];
    [Part] private DialogTextBoxManager[] bubbles = [];
    [Part("bubbles")] private Group speech = null!;

    /// <summary>Lets them talk, a tap for each line.</summary>
    /// <param name="isArrival">Some come in only as they begin to speak.</param>
    /// <param name="last">Runs as the last line begins.</param>
    public void Talk(MCVPreTaskData row, int[] lines, bool isArrival, Action last)
    {
        Clear();
        for (var place = 0; place < row.TaskSpine.GetLength(0); place++)
        {
            Stand(place, row.TaskSpine[place, 0], row.TaskSpinePos[place, 0], isGlad: !isArrival);
            figures[place].Active = !isArrival || row.TaskSpineJump[place] == 0;
        }

        Say(0, speaker: 0);

        void Say(int index, int speaker)
        {
            for (var place = 0; place < row.TaskSpineJump.Length; place++)
            {
                if (isArrival && row.TaskSpineJump[place] == index)
                    figures[place].Active = true;
            }

            var line = DatasManager.Get<NormalChatData>(lines[index])!;
            if (speaker > 0 && speaker != line.Parameter)
                bubbles[speaker - 1].ScaleZero(immediately: false);
            var isLast = index == lines.Length - 1;
            Speak(line.Parameter - 1, line.Chat, speaker != line.Parameter, isLast ? null : () => Say(index + 1, line.Parameter));
            if (isLast)
                last();
        }
    }

    public void SayOne(MCVPreTaskData row, int line)
    {
        Clear();
        Stand(Alone, row.GirlStand[0], row.GirlStandPos[0], isGlad: false);
        Speak(Alone, DatasManager.Get<NormalChatData>(line)!.Chat, first: true, null);
    }

    /// <summary>What has been said fades, while its speakers stay. A bubble reaches past the room, where no curtain hides it.</summary>
    public void FadeWords(float seconds) => speech.FadeTo(0, seconds).InRealTime();

    public void Clear()
    {
        Tweens.StopAll(speech);
        speech.Alpha = 1;
        foreach (var (place, bubble) in bubbles.Index())
        {
            bubble.ScaleZero(immediately: true);
            figures[place].Active = false;
        }
    }

    private void Stand(int place, string skin, float x, bool isGlad)
    {
        var figure = figures[place];
        figure.Active = true;
        figure.Get<Box>()!.At = new(x * Metre, 0);
        var row = DatasManager.Get<GirlSkinData>(int.Parse(skin))!;
        figure.Require<Image>("body").Sprite = SmallPilot.Of(row, isGlad);
        bubbles[place].txt.dialogName!.Text = row.SkinName;
    }

    private void Speak(int place, string words, bool first, Action? next)
    {
        var bubble = bubbles[place];
        bubble.txt.btnskip = tap;
        bubble.txt.clearText = bubble.txt.autoPosition = false;
        bubble.Node.MoveToFront();
        bubble.SetFollow(figures[place], new(0, AboveHead));
        bubble.Dialog(words, first, next);
        bubble.SetArrow(down: true, onRight: false, new(bubble.Node.Get<Box>()!.Size.X / 2, 0));
    }
}
