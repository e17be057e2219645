/*
 * Draws one map of the board and moves the token over it. LoadScene must run first: it spawns the
 * cells, keys them by their place from 0, and notes the loop and the position that are shown.
 * WalkTo and ShowPast work from these notes and not from the record, which is how IsOnOldMap can
 * tell that another map is due. ChristmasCell draws a single cell, and looks up the event rows and
 * pictures that the board and the event panel share.
 */
namespace Tideward.Features.Christmas;

/// <summary>The bowl with the cells of one map, and the token on its way over them.</summary>
public sealed class ChristmasBoard : Component
{
    private const float moveIntervalTime = 0.3f, HopHeight = 34;
    private const int HopSound = 100903900;
    private const float PastCellAlpha = 0.45f;

    [Part(".")] private ChartCamera view = null!;
    [Part] private Node maps = null!;
    [Part] private Box token = null!;
    [Part("token/Figure")] private Image figure = null!;
    [Part] private Image buff = null!;
    [Part] private Label buffCount = null!;

    private readonly Dictionary<int, ChristmasCell> christmasCells = [];
    private int previousLoop, previousPos;

    /// <summary>
    /// Holds because the keys run from 0 without gaps; it is -1 until a map is loaded.
    /// </summary>
    public int LastCell => christmasCells.Count - 1;

    /// <summary>Whether the record has gone on to another map than the one that is shown.</summary>
    public bool IsOnOldMap(ProtoChristmas record) => record.TotalStage != previousLoop;

    public void LoadScene(ProtoChristmas record)
    {
        maps.DestroyChildren();
        var scene = Game.Load<Template>(DatasManager.Get<ChristmasMapData>(record.Stage)!.Scene)!.Spawn(maps);
        // Cells left from a longer map would raise LastCell, and ShowPast would reach for nodes
        // that are destroyed.
        christmasCells.Clear();
        // Rows and spawned cells are paired by order alone, so the scene must hold its cells in
        // the order of the data. The shorter of the two ends the pairing.
        foreach (var (cell, place) in SoupBoard.GetChristmasCellDatas(record.Stage).Zip(scene.GetAllBelow<ChristmasCell>()))
        {
            place.Refresh(cell);
            christmasCells[cell.ID - SoupBoard.CellId(record.Stage, 0)] = place;
        }

        // The record itself is corrected, so whoever reads it later also finds 0. Without this,
        // looking up the token's cell below would throw.
        if (!christmasCells.ContainsKey(record.Pos))
        {
            Log.Info($"Error Position {record.Pos} clear to zero");
            record.Pos = 0;
        }

        (previousLoop, previousPos) = (record.TotalStage, record.Pos);
        token.At = christmasCells[previousPos].At;
        figure.Sprite = Features.Pilots.SmallPilot.Of(DataCenter.Data.User.BgGirlId);
        ShowPast();
        ReturnCamera();
    }

    /// <summary>The whole bowl is in view, and the player can't turn it.</summary>
    public bool IsHeld
    {
        set
        {
            // Only the change from free to held sends the camera back; setting true again leaves
            // it alone.
            if (value && !view.IsHeld)
                ReturnCamera();
            view.IsHeld = value;
        }
    }

    /// <summary>Cell by cell, also backwards.</summary>
    public IEnumerator<Wait> WalkTo(int target)
    {
        while (previousPos != target)
        {
            // Sign gives 1 or -1, so from 7 to 5 the token goes over 6. Every cell on the way must
            // be in the dictionary.
            var next = previousPos + Math.Sign(target - previousPos);
            var (from, to) = (christmasCells[previousPos].At, christmasCells[next].At);
            // The figure turns by where the next cell lies, not by the direction of the walk, so
            // it also faces rightly where the way winds back.
            figure.Node.LocalScale = new Vector3(to.X < from.X ? -1 : 1, 1, 1);
            // The sine adds 0 at the start, HopHeight halfway and 0 at the end, so that the token
            // lands on the cell itself.
            var hop = Tween.Over(moveIntervalTime, share =>
                token.At = Vector2.Lerp(from, to, share) + new Vector2(0, MathF.Sin(share * MathF.PI) * HopHeight))
                .Eased(Ease.Linear).On(token).InRealTime();
            yield return Wait.Until(() => !hop.IsPlaying);
            Game.Play(HopSound);
            // Moved on only after the landing: a walk broken off in mid-hop starts again from the
            // cell that it was leaving.
            previousPos = next;
            ShowPast();
        }
    }

    /// <summary>What still holds of an earlier cell hangs over the player's head.</summary>
    public void ShowBuff(ProtoChristmas record)
    {
        (int Count, ChristmasEventType Kind)[] lasting =
        [
            (record.SlowNum, ChristmasEventType.TurtlePossessed), (record.LuckCount, ChristmasEventType.WealthGod),
            (record.Doubled, ChristmasEventType.Dazed), (record.Dreamed, ChristmasEventType.Sleepwalk),
            (record.StaedNum, ChristmasEventType.Hibernate),
        ];
        // The order of the list decides which effect is shown when several last. If none does,
        // Find gives the default pair, whose kind counts as None and hides the sign.
        var (left, now) = Array.Find(lasting, each => each.Count > 0);
        buff.Node.Parent!.Active = now != ChristmasEventType.None;
        buffCount.Text = left > 1 ? $"×{left}" : "";
        if (buff.Node.Parent.Active)
            buff.Sprite = ChristmasCell.PictureOf(now);
    }

    private void ReturnCamera() => view.GlideTo(Vector2.Zero, 1);

    private void ShowPast()
    {
        // The token's own cell stays at full strength, and a walk backwards brings back the cells
        // that lie ahead again.
        foreach (var (place, cell) in christmasCells)
            cell.Alpha = place < previousPos ? PastCellAlpha : 1;
    }
}

/// <summary>A dumpling of the way.</summary>
public sealed class ChristmasCell : Component
{
    [Part(".")] private Box box = null!;
    [Part] private Image mark = null!;

    public Vector2 At => box.At;

    public float Alpha
    {
        set => mark.Alpha = value;
    }

    public static ChristmasEventData? EventOf(ChristmasEventType kind) =>
        Array.Find(DatasManager.Gets<ChristmasEventData>(), row => row.ChristmasEventType == kind);

    /// <summary>
    /// A kind without a row and a row with an empty Texture both give null, and callers then hide
    /// the image.
    /// </summary>
    public static Sprite? PictureOf(ChristmasEventType kind) =>
        EventOf(kind) is { Texture.Length: > 0 } row ? Game.Load<Sprite>(row.Texture) : null;

    public void Refresh(ChristmasCellData cell)
    {
        mark.Sprite = PictureOf(cell.ChristmasEventType);
        mark.Hidden = mark.Sprite is null;
    }
}
