global using Tideward.Core;
global using Tideward.Data;
global using Tideward.Engine.Scenes;
global using Tideward.Media;
global using Tideward.Net;
