namespace Tideward.Debugging;

/// <summary>The root of the sample on show, and its way to the gallery's buttons and read-out.</summary>
internal sealed class Showcase(Node actions, Label readout) : Component
{
    private Func<string>? reading;

    /// <summary>For undoing what a sample did outside itself.</summary>
    public event Action? Closed;

    public T Part<T>(string name) where T : Component => Node.FindDeep(name)!.Get<T>()!;

    public void Report(string text) => readout.Text = text;

    /// <summary>Reports in every frame.</summary>
    public void Watch(Func<string> value) => reading = value;

    /// <summary>Adds a button of that name below the sample.</summary>
    public Button Offer(string name, Action action)
    {
        var button = UGUITools.CloneUIGameObject("GalleryAction", actions)!.Get<Button>()!;
        button.Node.Name = button.Node.Require<Label>("Text").Text = name;
        button.OnClick = _ => action();
        return button;
    }

    /// <summary>Fills a list with copies of a template, which are named after it and numbered from 1.</summary>
    public void Populate(Node list, string template, int count, Action<Node, int> fill)
    {
        for (var number = 1; number <= count; number++)
        {
            var copy = UGUITools.CloneUIGameObject(template, list)!;
            copy.Name = $"{template}{number}";
            fill(copy, number);
        }
    }

    /// <summary>A repeating texture of two by two colours, which shows how a raw image lays it out.</summary>
    public void Chequer(RawImage image) => image.Texture = Chequered();

    public void Chequer(MeshDrawer mesh) => mesh.OwnMaterial.MainTexture = Chequered();

    protected override void OnLateStep()
    {
        if (reading is not null)
            Report(reading());
    }

    protected override void OnDestroy() => Closed?.Invoke();

    private Texture Chequered()
    {
        var texture = new Texture(2, 2) { Smooth = false, Repeats = true };
        texture.SetPixels(0, 0, 2, 2, Convert.FromHexString("2E7189FF" + "FF5B45FF" + "FFC24BFF" + "7FD1C0FF"));
        Closed += texture.Unload;
        return texture;
    }
}
