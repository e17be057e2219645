global using Tideward.Data;
global using Tideward.Engine.Audio;
global using Tideward.Engine.Content;
global using Tideward.Engine.Scenes;
global using Tideward.Media;
global using Tideward.Tools;
global using Tideward.Engine.Animation;
global using Tideward.Engine.Values;
