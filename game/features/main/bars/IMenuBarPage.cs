namespace Tideward.Features.Main;

/// <summary>A page behind a button of the menu bar that at times needs the bar's room for itself.</summary>
public interface IMenuBarPage
{
    bool HasMenuBar { get; }
}
