global using Tideward.Engine.Content;
global using Tideward.Engine.Scenes;
global using Tideward.Engine.Values;
