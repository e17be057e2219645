namespace Tideward.Features.Garage;

// The hall: a row of bays, which glides until the one that is looked at stands in the light.
public sealed partial class GarageUI
{
    private const float BayDistance = 312;
    private const float GlideSeconds = 0.3f;

    [Part] private Box row = null!;
    [Part("row")] private GarageBay[] bays = [];

    private bool closeToMap;

    /// <summary>The bay that is looked at, from 0.</summary>
    public int cameraIndex { get; private set; }

    /// <summary>Where the row stands when a bay is looked at.</summary>
    public static Vector2 GetCameraPosition(int index) => new(-BayDistance * index, 0);

    /// <summary>The mecha that is looked at.</summary>
    public EquipChanger CurrentEquipChange() => bays[cameraIndex].Mecha.changer;

    /// <summary>Glides to a bay. False when it was looked at already.</summary>
    public bool StartCameraMove(int index, Action? action = null)
    {
        var isNew = index != cameraIndex;
        cameraIndex = index;
        foreach (var (place, bay) in bays.Index())
            bay.IsLit = place == index;
        Tweens.StopAll(row);
        row.MoveTo(row.At with { X = GetCameraPosition(index).X }, GlideSeconds).InRealTime().OnComplete(action);
        return isNew;
    }

    private void ShowMecha(List<int> pilots)
    {
        foreach (var (place, bay) in bays.Index())
            bay.Show(DataCenter.Data.Girls.GetValueOrDefault(pilots.ElementAtOrDefault(place)));
        StartCameraMove(cameraIndex);
    }
}
