namespace Tideward.UI;

/// <summary>Keeps the button on its node closed until the feature behind it opens, and says why when it is pressed.</summary>
public sealed class ButtonLock : Component, IClickHandler
{
    /// <summary>The feature, by the remarks of its row in the table of features.</summary>
    public string btnTypeStr = "";

    public bool changeInteractable = true;

    [Part(".")] private Button m_button = null!;
    [Part(Optional = true)] private Node? padlock = null;
    private bool isOpen = true;
    private int buttonSoundRegister;

    public bool IsOpen
    {
        get => isOpen;
        set
        {
            if (value == isOpen)
                return;
            isOpen = value;
            if (!isOpen)
                buttonSoundRegister = m_button.buttonSound;
            m_button.buttonSound = isOpen ? buttonSoundRegister : 0;
        }
    }

    public bool CheckOpen()
    {
        IsOpen = DataTools.CheckButtonOpen(btnTypeStr);
        if (changeInteractable)
            m_button.Interactable = IsOpen;
        padlock?.Active = !IsOpen;
        return IsOpen;
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsOpen)
            return;
        InterfaceSound.Play(InterfaceSound.Locked);
        DataTools.ShowButtonLockAlert(btnTypeStr);
    }

    protected override void OnCreate() => m_button.LockFunction = CheckOpen;

    protected override void OnStep()
    {
        if (DatasManager.isInit)
            CheckOpen();
    }
}
