namespace Tideward.Features.Collaboration;

/// <summary>All parcels of a batch, as they lie on the sand. What the player picks up is gone from the picture.</summary>
public sealed class ParcelBeach : Element
{
    private const int PickSound = 100210000;
    private const float HopSeconds = 0.35f, HopPause = 0.07f, HopHeight = 60;

    /// <summary>Parcels to a row, and how far a parcel may lie from its place, as a share of the room for it.</summary>
    private const int Columns = 12;
    private const float Disorder = 0.26f;

    /// <summary>The parcels farther up the beach are smaller.</summary>
    private const float FarSize = 0.55f;

    [Part] private Box parcel = null!;

    private readonly List<Box> parcels = [];
    private int shownBatch;

    public void Show(int batch, int left, int total)
    {
        if (batch != shownBatch)
            Strew(shownBatch = batch, total);
        foreach (var (index, shown) in parcels.Index())
            shown.Node.Active = index < left;
    }

    /// <summary>The next parcels hop up and are gone.</summary>
    public IEnumerator<Wait> PickUp(int count)
    {
        foreach (var shown in parcels.FindAll(shown => shown.Node.Active).TakeLast(count).Reverse())
        {
            InterfaceSound.Play(PickSound);
            var rest = shown.At;
            Tween.To(0, 1, HopSeconds, way =>
            {
                shown.At = rest + new Vector2(0, HopHeight * way);
                shown.Swell = 1 - way;
            }).Eased(Ease.InQuad).On(shown).OnComplete(() => (shown.At, shown.Swell, shown.Node.Active) = (rest, 1, false));
            yield return Wait.RealSeconds(HopPause);
        }

        yield return Wait.RealSeconds(HopSeconds);
    }

    /// <summary>Each batch lies in its own disorder, which stays the same for as long as it lies there.</summary>
    private void Strew(int batch, int total)
    {
        parcels.ForEach(shown => shown.Node.Destroy());
        parcels.Clear();
        var chance = new Random(batch);
        var rows = (total + Columns - 1) / Columns;
        var room = new Vector2(Box.Width / Columns, Box.Height / rows);
        for (var index = 0; index < total; index++)
        {
            var place = new Vector2(index % Columns + 0.5f, index / Columns + 0.5f)
                + new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * 2 * Disorder;
            var shown = UGUITools.CloneUIGameObject(parcel, Node);
            shown.At = new Vector2(place.X * room.X, -place.Y * room.Y);
            shown.Node.LocalScale = Vector3.One * float.Lerp(FarSize, 1, index / Columns / (float)rows);
            parcels.Add(shown);
        }

        // Picked up all over the beach, not row by row.
        var order = parcels.ToArray();
        chance.Shuffle(order);
        parcels.Clear();
        parcels.AddRange(order);
    }
}
