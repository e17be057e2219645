global using Tideward.Core;
global using Tideward.Data;
global using Tideward.Engine.Scenes;
global using Tideward.Net;
global using Tideward.Media;
