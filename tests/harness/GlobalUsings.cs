global using Tideward.Harness.Bench;
global using Tideward.Debugging;
global using Tideward.Desktop;
global using Tideward.Engine.Graphics;
global using Tideward.Engine.Scenes;
global using Tideward.Engine.Values;
