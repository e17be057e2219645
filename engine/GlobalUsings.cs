global using Tideward.Engine.Audio;
global using Tideward.Engine.Content;
global using Tideward.Engine.Controls;
global using Tideward.Engine.Graphics;
global using Tideward.Engine.Hosting;
global using Tideward.Engine.Platform;
global using Tideward.Engine.Scenes;
global using Tideward.Engine.Values;
