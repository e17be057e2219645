global using Tideward.Core;
global using Tideward.Engine.Graphics;
global using Tideward.Engine.Hosting;
global using Tideward.Engine.Platform;
global using Tideward.Engine.Scenes;
global using Tideward.Media;
global using Tideward.UI;
